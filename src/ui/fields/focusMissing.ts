/** Moves the focus to the first field of a form that is invalid, or empty though it is required. */
export function focusMissing(form: HTMLFormElement): void {
  // The fields of a busy form are read-only, and those never match `:invalid`.
  form.querySelector<HTMLElement>('[aria-invalid=true], :invalid, :required:placeholder-shown')?.focus()
}

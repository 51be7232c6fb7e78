/** Moves the focus to the first field of a form that is invalid, or empty though it is required. */
export function focusMissing(form: HTMLFormElement): void {
  form.querySelector<HTMLElement>('[aria-invalid=true], :invalid')?.focus()
}

/** Leads to the first field of a form that is wrong or still empty. */
export function focusMissing(form: HTMLFormElement): void {
  form.querySelector<HTMLElement>('[aria-invalid=true], :placeholder-shown')?.focus()
}

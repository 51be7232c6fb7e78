/**
 * The code of the invitation that has led here, or that the user has typed. It outlives the registration form, which the user may
 * leave for the login, until an account is registered.
 */
let kept: string | undefined

export const invitationCode = {
  /** `linked`: the code in the address of the page, which replaces an earlier one. */
  start: (linked: string | null): string | undefined => {
    kept = linked ?? kept
    return kept
  },
  keep: (code: string | undefined): void => {
    kept = code
  },
}

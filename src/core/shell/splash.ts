declare global {
  /** The picture that the phone's shell shows while the app starts. */
  var NativeSplash: { hide(): void } | undefined
}

/** A shell that fails at this must not take the app down with it. */
export function hideSplash(): void {
  try {
    globalThis.NativeSplash?.hide()
  } catch (error) {
    console.error('The splash screen stays', error)
  }
}

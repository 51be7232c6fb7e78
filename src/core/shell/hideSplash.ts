declare global {
  /** The picture that the phone's shell shows while the app starts. */
  var NativeSplash: { hide(): void } | undefined
}

/** An error of the shell must not stop the app. */
export function hideSplash(): void {
  try {
    globalThis.NativeSplash?.hide()
  } catch (error) {
    console.error('The splash screen stays', error)
  }
}

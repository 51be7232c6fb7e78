declare global {
  /** The picture that the phone's shell shows while the app starts. */
  var NativeSplash: { hide(): void } | undefined
}

export function hideSplash(): void {
  globalThis.NativeSplash?.hide()
}

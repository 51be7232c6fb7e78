/** iPhones, iPads and iPods, by what their web view says of itself. */
export function isIOS(): boolean {
  return /\(i[^;]+;( U;)? CPU.+Mac OS X/.test(navigator.userAgent)
}

/** With rounded corners and a notch, which older web views do not report. */
export function isTallIPhone(): boolean {
  return isIOS() && screen.height >= 812
}

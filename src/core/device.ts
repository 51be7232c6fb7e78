/** Whether the user agent is that of an iPhone, iPad or iPod. */
export function isIOS(): boolean {
  return /\(i[^;]+;( U;)? CPU.+Mac OS X/.test(navigator.userAgent)
}

/** Whether this is an iPhone with a notch. Older web views do not report the safe area. */
export function isTallIPhone(): boolean {
  return isIOS() && screen.height >= 812
}

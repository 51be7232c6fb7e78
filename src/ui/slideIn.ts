/**
 * Moves an element to its place from a distance, such as "0 48px", as `--calm` and `--ease` of the tokens have it. Costs far less
 * than a script that moves it in every frame.
 */
export function slideIn(element: Element, distance: string): void {
  element.animate({ translate: [distance, '0'] }, { duration: 260, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' })
}

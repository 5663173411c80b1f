/**
 * As the `ref` of what takes the place of a field once something is chosen in it. Its buttons are better left alone:
 * the next press of Enter would undo the choice.
 */
export function takeFocus(chosen: HTMLElement | null): void {
  chosen?.focus()
}

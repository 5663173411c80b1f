import { bridge } from './bridge.ts'
import { type WindowArea, windowAreaFor } from './windowAreaFor.ts'

/** Shows the window's area now and whenever it enters or leaves full screen. */
export function watchWindowArea(show: (area: WindowArea) => void): () => void {
  const desktop = bridge()
  const showFor = (fullScreen: boolean) =>
    show(windowAreaFor({ desktop: desktop !== undefined, platform: desktop?.platform, fullScreen }))

  showFor(false)
  if (!desktop) return () => {}

  let hasChanged = false
  const remove = desktop.window.onFullScreen((fullScreen) => {
    hasChanged = true
    showFor(fullScreen)
  })
  desktop.window.isFullScreen().then(
    (fullScreen) => hasChanged || showFor(fullScreen),
    () => undefined,
  )
  return remove
}

/** Writes it where the style sheet of the bars reads it. */
export function showWindowArea(root: HTMLElement, { controls, drag }: WindowArea): void {
  root.toggleAttribute('data-window-controls', controls > 0)
  root.toggleAttribute('data-window-drag', drag)
  if (controls > 0) root.style.setProperty('--window-controls-w', `${controls}px`)
  else root.style.removeProperty('--window-controls-w')
}

import { element } from './elements.ts'
import { LOOK } from './look.ts'

let ground = '#ffffff'
let root: ShadowRoot | undefined

/** Where everything of the shell is drawn. Closed, so that scripts of the page neither see nor press anything. */
export function surface(): ShadowRoot {
  if (root?.host.isConnected) return root
  const host = document.createElement('desktop-shell')
  root = host.attachShadow({ mode: 'closed' })
  const sheet = new CSSStyleSheet()
  sheet.replaceSync(LOOK)
  root.adoptedStyleSheets = [sheet]
  document.documentElement.append(host)
  followGround()
  return root
}

export function setGround(colour: string): void {
  ground = colour
  followGround()
}

/** Shows a box over all of the page; answers how to take it away. */
export function showModal(box: HTMLDialogElement, cancelled: () => void): () => void {
  // Escape pressed twice would close it whether prevented or not.
  box.addEventListener('cancel', (event) => {
    event.preventDefault()
    cancelled()
  })
  box.addEventListener('close', () => box.isConnected && cancelled())
  surface().append(box)
  box.showModal()
  return () => {
    box.remove()
  }
}

/** Whether a box waits for an answer. */
export function isAsking(): boolean {
  return root?.querySelector('.box[open]') != null
}

/** Pages change their look by a class, an attribute or a style on one of these two. */
export function watchGround(): void {
  const watcher = new MutationObserver(followGround)
  const marks = { attributes: true }
  addEventListener('DOMContentLoaded', () => {
    watcher.observe(document.documentElement, marks)
    watcher.observe(document.body, marks)
    followGround()
  })
  addEventListener('load', followGround)
}

/** Light or dark, as the page now is. */
function followGround() {
  if (root === undefined) return
  const painted = [document.body, document.documentElement]
    .map((each) => each && getComputedStyle(each).backgroundColor)
    .find((colour) => colour && !/^rgba\(.*, 0\)$|^transparent$/.test(colour))
  const probe = element('i')
  probe.style.color = painted ?? ground
  const host = root.host as HTMLElement
  host.style.colorScheme = isDark(probe.style.color) ? 'dark' : 'light'
}

function isDark(colour: string): boolean {
  const [red = 255, green = 255, blue = 255] = (colour.match(/[\d.]+/g) ?? []).map(Number)
  return red * 0.299 + green * 0.587 + blue * 0.114 < 128
}

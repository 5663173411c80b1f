import type { ChooserView, MenuRow, MessageView, Order } from '../shellMessages.ts'
import { isBrowserChord, rowFor } from './accelerators.ts'
import { type Chooser, openChooser } from './chooser.ts'
import { IS_MAC, report } from './host.ts'
import { watchLinks } from './links.ts'
import { MenuBar } from './menuBar.ts'
import { askMessage } from './messageBox.ts'
import { isAsking, setGround, watchGround } from './surface.ts'

declare global {
  /** Called by the host. */
  var hear: (order: Order) => void
}

const isPage = window === window.top

/** With another key F10 is the page's: it opens the menu of a row or card. */
const isMenuKey = ({ key, shiftKey, altKey, ctrlKey, metaKey }: KeyboardEvent) =>
  key === 'F10' && !shiftKey && !altKey && !ctrlKey && !metaKey

/** Runs in every page and frame before their scripts, in a world of its own. */
function begin() {
  const menu = new MenuBar()
  const boxes = new Map<number, () => void>()
  const choosers = new Map<number, Chooser>()
  let rows: readonly MenuRow[] = []
  let guards = true
  let lets = false

  const openMessage = (view: MessageView) => boxes.set(view.id, askMessage(view))
  const openChoice = (view: ChooserView) => {
    const chooser = openChooser(view)
    choosers.set(view.id, chooser)
    boxes.set(view.id, chooser.take)
  }
  globalThis.hear = (order) => {
    guards = order.guards ?? guards
    lets = order.lets ?? lets
    if (order.bar) {
      rows = order.bar.rows
      if (isPage) menu.draw(order.bar)
    }
    if (order.ground !== undefined) setGround(order.ground)
    if (order.opensMenu) menu.open()
    // After a page had stopped answering, the host shows again what still waits.
    if (order.message && !boxes.has(order.message.id)) openMessage(order.message)
    if (order.chooser && !boxes.has(order.chooser.id)) openChoice(order.chooser)
    if (order.listing) choosers.get(order.listing.id)?.show(order.listing)
    if (order.withdraws !== undefined) {
      boxes.get(order.withdraws)?.()
      boxes.delete(order.withdraws)
      choosers.delete(order.withdraws)
    }
  }

  watchKeys(menu, () => ({ rows, lets }))
  addEventListener('focus', () => report({ focused: true }))
  watchLinks(isPage)
  if (!isPage) return report({ ready: 'frame' })

  watchLeaving(() => guards)
  addEventListener('resize', () => report({ resized: true }))
  const fullScreen = matchMedia('(display-mode: fullscreen)')
  fullScreen.addEventListener('change', ({ matches }) => report({ isFullScreen: matches }))
  watchGround()
  whenDrawable(() => report({ ready: 'page' }))
}

/** The menu hears its keys before the page does. While the host lets them pass, all keys are the engine's alone. */
function watchKeys(menu: MenuBar, now: () => { readonly rows: readonly MenuRow[]; readonly lets: boolean }) {
  const openMenu = () => (isPage ? menu.open() : report({ opensMenu: true }))
  const keepFromBrowser = (event: KeyboardEvent) => {
    if (isBrowserChord(event)) event.preventDefault()
  }
  let isAltAlone = false
  addEventListener(
    'keydown',
    (event) => {
      const { rows, lets } = now()
      if (lets) return event.stopImmediatePropagation()
      if (!event.isTrusted) return
      isAltAlone = event.key === 'Alt' && !event.repeat
      if (isAsking() || menu.isOpen) {
        // What a person types into a box is no business of the page.
        event.stopImmediatePropagation()
        if (menu.isOpen) menu.press(event)
        else keepFromBrowser(event)
        return
      }
      const row = rowFor(event, rows)
      if (row === undefined && !isMenuKey(event)) {
        // Last of all, since pages tell from it whether another of their parts has taken the key.
        removeEventListener('keydown', keepFromBrowser)
        addEventListener('keydown', keepFromBrowser)
        return
      }
      event.preventDefault()
      event.stopImmediatePropagation()
      if (row) report({ chose: row.id })
      else openMenu()
    },
    { capture: true },
  )
  addEventListener(
    'keyup',
    (event) => {
      if (event.key === 'Alt' && isAltAlone && !IS_MAC && !isAsking()) openMenu()
      isAltAlone = false
    },
    { capture: true },
  )
  addEventListener('pointerdown', () => (isAltAlone = false), { capture: true })
}

/** Tells the host when the page asks to be left, and objects for it whenever somebody else does. */
function watchLeaving(guards: () => boolean) {
  let leaves = false
  navigation.addEventListener('navigate', ({ destination, downloadRequest }) => {
    if (destination.sameDocument || downloadRequest !== null) return
    // The page asks to be left before this turn is over; whatever asks later is the window's end.
    leaves = true
    report({ leaves })
    setTimeout(() => {
      leaves = false
      report({ leaves })
    })
  })
  // The engine's own page about a failure has no origin. It hears nothing of leaving, and loads itself again.
  const isOfEngine = origin === 'null'
  addEventListener('beforeunload', (event) => {
    if (guards() && !leaves && !isOfEngine) event.preventDefault()
  })
}

/** The host asks and draws as soon as it hears of a page, which begins without an element to draw in. */
function whenDrawable(act: () => void) {
  if (document.documentElement) return act()
  const watcher = new MutationObserver(() => {
    watcher.disconnect()
    act()
  })
  watcher.observe(document, { childList: true })
}

// The host puts it in again when it comes back to a page that had stopped answering.
if (typeof globalThis.hear === 'function') report({ ready: isPage ? 'page' : 'frame' })
else begin()

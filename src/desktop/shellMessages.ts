import type { RuntimeWords } from './runtime.ts'

/**
 * What the host and the window's own script say to each other. The script draws what a system's window would bring
 * along (menu bar, boxes, choosers) in a world that the page's scripts cannot reach.
 */
export interface Order {
  readonly bar?: MenuBarView
  /** Tells light from dark where the page paints no ground of its own. */
  readonly ground?: string
  /** Whether the page is kept from being left without the host. */
  readonly guards?: boolean
  /** Lets the next keys through to the engine, unseen by the page. */
  readonly lets?: boolean
  readonly opensMenu?: true
  readonly message?: MessageView
  readonly chooser?: ChooserView
  readonly listing?: Listing
  /** The id of a box that is to go unanswered. */
  readonly withdraws?: number
}

export interface MenuBarView {
  readonly label: string
  readonly rows: readonly MenuRow[]
  readonly isAlwaysShown: boolean
}

export interface MenuRow {
  readonly id: number
  readonly kind: 'item' | 'separator' | 'radio'
  readonly label: string
  readonly accelerator?: string
  readonly keys?: string
  readonly isEnabled: boolean
  readonly isChecked: boolean
  readonly isVisible: boolean
  readonly rows?: readonly MenuRow[]
}

export interface MessageView {
  readonly id: number
  readonly type: 'info' | 'warning' | 'error'
  readonly title?: string
  readonly message: string
  readonly detail?: string
  readonly buttons: readonly string[]
  readonly default: number
  readonly cancel: number
  readonly checkbox?: { readonly label: string; readonly checked: boolean }
}

export interface ChooserView {
  readonly id: number
  readonly title: string
  /** Only a chooser for a file to save has one. */
  readonly name?: string
  readonly words: RuntimeWords
}

/** What a chooser shows next; without a folder it stays where it is. */
export interface Listing {
  readonly id: number
  readonly folder?: string
  readonly above?: string
  readonly folders?: readonly FolderPlace[]
  readonly files?: readonly string[]
  readonly note?: string
  /** The next press saves over a file that is there. */
  readonly replaces?: boolean
}

interface FolderPlace {
  readonly name: string
  readonly path: string
}

export type Report =
  | { readonly ready: 'page' | 'frame' }
  /** The page itself is about to load another page, or has given that up. */
  | { readonly leaves: boolean }
  | { readonly opens: string }
  | { readonly chose: number }
  | { readonly opensMenu: true }
  | { readonly focused: true }
  | { readonly resized: true }
  | { readonly isFullScreen: boolean }
  | { readonly answered: number; readonly button: number }
  | { readonly ticked: number; readonly checked: boolean }
  | ({ readonly asked: number } & ChooserStep)

export type ChooserStep =
  | { readonly goesTo: string }
  | { readonly makes: string; readonly inside: string }
  | { readonly takes: string; readonly inside: string; readonly replaces: boolean }
  | { readonly cancels: true }

/** The event by which a page's own `window.open` reaches the shell, whose world it cannot speak to otherwise. */
export const OPENED = 'desktop-open'

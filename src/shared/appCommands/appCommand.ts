export type ThemeMode = 'light' | 'dark' | 'system'
export type ZoomStep = 'home' | 'in' | 'out'
export type TextSizeStep = 'larger' | 'smaller' | 'default'

/** What the host, or a menu of the page itself, asks of the page that is in front. */
export type AppCommand =
  | { type: PlainCommand }
  | { type: 'closing'; saving: boolean }
  /** Without a section the help opens at its beginning. */
  | { type: 'manual'; section?: string }
  | { type: 'openDocument'; name: string; bytes: Uint8Array }
  | { type: 'reopen'; key: string }
  | { type: 'textSize'; how: TextSizeStep }
  | { type: 'theme'; mode: ThemeMode }
  | { type: 'zoom'; how: ZoomStep }

type PlainCommand =
  | 'back'
  | 'closeAsked'
  | 'connect'
  | 'connectAgent'
  | 'deleteSelection'
  | 'example'
  | 'export'
  | 'exportPicture'
  | 'forward'
  | 'history'
  | 'manualHere'
  | 'open'
  | 'preferences'
  | 'redo'
  | 'save'
  | 'selectAll'
  | 'share'
  | 'shortcuts'
  | 'snapshot'
  | 'undo'

export function isThemeMode(value: unknown): value is ThemeMode {
  return value === 'light' || value === 'dark' || value === 'system'
}

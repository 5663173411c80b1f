import { PRODUCT_ADDRESSES } from '../productAddresses.ts'
import type { AppCommand, ThemeMode } from './appCommand.ts'

export type MenuHost = 'desktop' | 'web'
export type Ability = 'scope' | 'connect' | 'picture' | 'example'

export interface MenuCommand {
  readonly kind: 'item'
  /** A text key. */
  readonly label: string
  readonly command: AppCommand
  /** Modifiers and a key joined by "+": CmdOrCtrl, Cmd, Ctrl, Shift, Alt; "Plus" names the "+" key. */
  readonly accelerator?: string
  /** The key by which the page answers it itself, written the same way. No menu of a host may take it. */
  readonly pageKey?: string
  readonly on: readonly MenuHost[]
  readonly needs?: readonly Ability[]
}

/** The key of a command, as every menu and list of the page tells it. */
export function keyOf({ accelerator, pageKey }: MenuCommand): string | undefined {
  return accelerator ?? pageKey
}

export type AppMenuItem = MenuCommand | { readonly kind: 'recent' } | { readonly kind: 'separator' }

const SEPARATOR: AppMenuItem = { kind: 'separator' }

const PICTURE_ITEM: MenuCommand = {
  ...item('menu.exportPicture', { type: 'exportPicture' }, { pageKey: 'CmdOrCtrl+P', needs: ['picture'] }),
  on: ['web'],
}

/** An accelerator of the desktop's menu works whatever has the focus, so each must be free everywhere. */
export const FILE_MENU: readonly AppMenuItem[] = [
  item('menu.connect', { type: 'connect' }, { accelerator: 'CmdOrCtrl+Shift+O', needs: ['connect'] }),
  { kind: 'recent' },
  SEPARATOR,
  item('menu.open', { type: 'open' }, { accelerator: 'CmdOrCtrl+O' }),
  item('menu.save', { type: 'save' }, { accelerator: 'CmdOrCtrl+S', needs: ['scope'] }),
  item('menu.exportWorkingFile', { type: 'export' }, { accelerator: 'CmdOrCtrl+Shift+E' }),
  PICTURE_ITEM,
  item('menu.shareLink', { type: 'share' }),
  SEPARATOR,
  item('menu.snapshot', { type: 'snapshot' }),
  item('menu.history', { type: 'history' }),
  SEPARATOR,
  item('menu.connectAgent', { type: 'connectAgent' }),
]

/** Undo and redo need no scope: a home has steps of its own to take back. */
export const EDIT_ITEMS = {
  undo: item('menu.undo', { type: 'undo' }, { accelerator: 'CmdOrCtrl+Z' }),
  redo: item('menu.redo', { type: 'redo' }, { accelerator: 'CmdOrCtrl+Shift+Z' }),
  delete: item('menu.editDelete', { type: 'deleteSelection' }, { pageKey: 'Delete', needs: ['scope'] }),
  selectAll: item('menu.editSelectAll', { type: 'selectAll' }, { pageKey: 'CmdOrCtrl+A', needs: ['scope'] }),
} as const

export const HELP_MENU_ITEM = item('menu.userManual', { type: 'manual' }, { accelerator: 'CmdOrCtrl+?' })

export const HELP_MENU: readonly MenuCommand[] = [
  HELP_MENU_ITEM,
  item('menu.helpHere', { type: 'manualHere' }, { accelerator: 'F1' }),
  item('menu.shortcuts', { type: 'shortcuts' }, { pageKey: '?' }),
  item('menu.visitExample', { type: 'example' }, { needs: ['example'] }),
]

export const ZOOM_ITEMS: readonly MenuCommand[] = [
  item('menu.zoomActual', { type: 'zoom', how: 'home' }, { accelerator: 'CmdOrCtrl+0' }),
  item('menu.zoomIn', { type: 'zoom', how: 'in' }, { accelerator: 'CmdOrCtrl+Plus' }),
  item('menu.zoomOut', { type: 'zoom', how: 'out' }, { accelerator: 'CmdOrCtrl+-' }),
]

export const TEXT_SIZE_ITEMS: readonly MenuCommand[] = [
  item('menu.textLarger', { type: 'textSize', how: 'larger' }),
  item('menu.textSmaller', { type: 'textSize', how: 'smaller' }),
  item('menu.textDefault', { type: 'textSize', how: 'default' }),
]

export const THEME_ITEMS: readonly { readonly mode: ThemeMode; readonly label: string }[] = [
  { mode: 'light', label: 'menu.themeLight' },
  { mode: 'dark', label: 'menu.themeDark' },
  { mode: 'system', label: 'menu.themeSystem' },
]

export const PREFERENCES_ITEM = item(
  'menu.preferences',
  { type: 'preferences' },
  { accelerator: 'CmdOrCtrl+,' },
)

export const WEBSITE_LINK = { label: 'menu.website', href: PRODUCT_ADDRESSES.website }
export const DESKTOP_APP_LINK = { label: 'menu.getDesktopApp', href: PRODUCT_ADDRESSES.downloads }

/** Moving through places: only a desktop window needs it in a menu, a browser has its own buttons. */
export function goMenu(platform: string): readonly MenuCommand[] {
  const mac = platform === 'darwin'
  return [
    {
      ...item('menu.back', { type: 'back' }, { accelerator: mac ? 'Cmd+[' : 'Alt+Left' }),
      on: ['desktop'],
    },
    {
      ...item('menu.forward', { type: 'forward' }, { accelerator: mac ? 'Cmd+]' : 'Alt+Right' }),
      on: ['desktop'],
    },
  ]
}

function item(
  label: string,
  command: AppCommand,
  more: Pick<MenuCommand, 'accelerator' | 'needs' | 'pageKey'> = {},
): MenuCommand {
  return { kind: 'item', label, command, on: ['desktop', 'web'], ...more }
}

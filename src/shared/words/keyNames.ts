import type { Language } from './languages.ts'

type Named = Readonly<Record<string, string>>

/** Which of the four modifier keys a token means. "mod" is Command on a Mac and Control elsewhere. */
const MODIFIERS: Readonly<Record<string, 'control' | 'option' | 'shift' | 'mod'>> = {
  Ctrl: 'control',
  Control: 'control',
  Alt: 'option',
  Option: 'option',
  Shift: 'shift',
  Mod: 'mod',
  CmdOrCtrl: 'mod',
  CommandOrControl: 'mod',
  Cmd: 'mod',
  Command: 'mod',
  Meta: 'mod',
}

/** In the order in which a Mac writes them. */
const MAC_MODIFIERS = { control: '⌃', option: '⌥', shift: '⇧', mod: '⌘' } as const

const ENGLISH_MODIFIERS = { control: 'Ctrl', option: 'Alt', shift: 'Shift', mod: 'Ctrl' } as const

const MODIFIER_WORDS = {
  en: ENGLISH_MODIFIERS,
  nl: ENGLISH_MODIFIERS,
  de: { control: 'Strg', option: 'Alt', shift: 'Umschalt', mod: 'Strg' },
} as const

const EVERYWHERE: Named = {
  ArrowUp: '↑',
  Up: '↑',
  ArrowDown: '↓',
  Down: '↓',
  ArrowLeft: '←',
  Left: '←',
  ArrowRight: '→',
  Right: '→',
  Arrow: '↑ ↓ ← →',
  Plus: '+',
  '=': '+',
  '-': '−',
  Minus: '−',
}

const MAC_KEYS: Named = {
  Delete: '⌫',
  Backspace: '⌫',
  Enter: '↩',
  Return: '↩',
  Escape: '⎋',
  Esc: '⎋',
  Tab: '⇥',
  ContextMenu: 'Menu',
}

const KEY_WORDS: Readonly<Record<Language, Named>> = {
  en: { Delete: 'Del', Return: 'Enter', Escape: 'Esc', ContextMenu: 'Menu', ' ': 'Space' },
  nl: {
    Delete: 'Del',
    Return: 'Enter',
    Escape: 'Esc',
    ContextMenu: 'Menutoets',
    Space: 'Spatie',
    ' ': 'Spatie',
  },
  de: {
    Delete: 'Entf',
    Backspace: 'Rücktaste',
    Enter: 'Eingabe',
    Return: 'Eingabe',
    Escape: 'Esc',
    ContextMenu: 'Menütaste',
    Space: 'Leertaste',
    ' ': 'Leertaste',
  },
}

/** What a person finds printed on this key. */
export function keyName(token: string, mac: boolean, language: Language = 'en'): string {
  const modifier = own(MODIFIERS, token)
  if (modifier) return mac ? MAC_MODIFIERS[modifier] : MODIFIER_WORDS[language][modifier]

  const named =
    own(EVERYWHERE, token) ?? (mac ? own(MAC_KEYS, token) : undefined) ?? own(KEY_WORDS[language], token)
  return named ?? (token.length === 1 ? token.toUpperCase() : token)
}

/** Names keys pressed together: run together in the Mac's own order, or joined by "+" in the order given. */
export function chordName(tokens: readonly string[], mac: boolean, language: Language = 'en'): string {
  const modifiers = new Set<string>()
  const keys: string[] = []
  for (const token of tokens) {
    const name = keyName(token, mac, language)
    if (Object.hasOwn(MODIFIERS, token)) modifiers.add(name)
    else keys.push(name)
  }
  if (!mac) return [...modifiers, ...keys].join('+')
  return [...Object.values(MAC_MODIFIERS).filter((glyph) => modifiers.has(glyph)), ...keys].join('')
}

/** Names what an accelerator such as "CmdOrCtrl+Shift+E" writes. Its last key may be the plus itself. */
export function acceleratorName(accelerator: string, mac: boolean, language: Language = 'en'): string {
  const tokens = accelerator.endsWith('++')
    ? [...accelerator.slice(0, -2).split('+'), '+']
    : accelerator.split('+')
  return chordName(
    tokens.filter((token) => token !== ''),
    mac,
    language,
  )
}

/** What a page and the host each know of their machine; neither has both. */
interface Surroundings {
  readonly navigator?: { readonly userAgentData?: { readonly platform?: string }; readonly platform?: string }
  readonly process?: { readonly platform?: string }
}

export function isMac(): boolean {
  const { navigator, process } = globalThis as Surroundings
  if (!navigator) return process?.platform === 'darwin'
  return /mac|iphone|ipad/i.test(navigator.userAgentData?.platform ?? navigator.platform ?? '')
}

function own<T>(table: Readonly<Record<string, T>>, token: string): T | undefined {
  return Object.hasOwn(table, token) ? table[token] : undefined
}

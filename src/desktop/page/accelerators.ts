import type { MenuRow } from '../shellMessages.ts'
import { IS_MAC } from './host.ts'

type Chord = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'shiftKey'>

const KEYS: Record<string, string> = {
  Plus: '+',
  Left: 'ArrowLeft',
  Right: 'ArrowRight',
  Up: 'ArrowUp',
  Down: 'ArrowDown',
  Esc: 'Escape',
  Space: ' ',
}

/** The engine edits by itself, with the rights that only a key of the person gives; menus merely name these. */
const EDITS = new Set(['CmdOrCtrl+X', 'CmdOrCtrl+C', 'CmdOrCtrl+V', 'CmdOrCtrl+Shift+V'])

/** The row whose accelerator was pressed. */
export function rowFor(event: KeyboardEvent, rows: readonly MenuRow[]): MenuRow | undefined {
  for (const row of rows) {
    const found = row.rows ? rowFor(event, row.rows) : isPressed(row, event) ? row : undefined
    if (found) return found
  }
  return undefined
}

function isPressed({ accelerator, isEnabled }: MenuRow, event: KeyboardEvent): boolean {
  if (accelerator === undefined || !isEnabled || EDITS.has(accelerator)) return false
  const chord = chordOf(accelerator)
  const key = keyOf(event)
  // Where a sign needs Shift depends on the keyboard: "?" and "+" are named by the sign alone.
  const isSign = key.length === 1 && key.toLowerCase() === key.toUpperCase()
  return (
    key.toLowerCase() === chord.key.toLowerCase() &&
    event.ctrlKey === chord.ctrlKey &&
    event.metaKey === chord.metaKey &&
    event.altKey === chord.altKey &&
    (isSign || event.shiftKey === chord.shiftKey)
  )
}

function chordOf(accelerator: string): Chord {
  const parts = accelerator.split('+')
  const key = parts.pop() ?? ''
  const main = parts.includes('CmdOrCtrl')
  return {
    key: KEYS[key] ?? key,
    ctrlKey: parts.includes('Ctrl') || (main && !IS_MAC),
    metaKey: parts.includes('Cmd') || (main && IS_MAC),
    altKey: parts.includes('Alt'),
    shiftKey: parts.includes('Shift'),
  }
}

/** Letters of other alphabets stand on the same keys as ours. */
function keyOf({ key, code }: KeyboardEvent): string {
  return key.length === 1 && key > '\u024f' && code.startsWith('Key') ? code.slice(3) : key
}

/** Chords by which a browser would search, reload or close; here the application says what keys do. */
export function isBrowserChord({ key, ctrlKey, metaKey, altKey, shiftKey }: KeyboardEvent): boolean {
  if (/^F([1-7]|11|12)$/.test(key)) return true
  if (altKey && !ctrlKey && !metaKey) return /^(ArrowLeft|ArrowRight|Home)$/.test(key)
  if (!(IS_MAC ? metaKey : ctrlKey) || altKey) return false
  if (/^(Tab|F4|PageUp|PageDown)$/.test(key)) return true
  return shiftKey
    ? !/^([zxcv]|Arrow.*|Home|End|Backspace|Delete)$/i.test(key)
    : /^[defghjklnorstuw0-9=+-]$/i.test(key)
}

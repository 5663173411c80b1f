import { detectPlatform } from '#renderer/kit/keys/chords.ts'
import type { MenuAct } from '#renderer/kit/surfaces/menuEntries.ts'

import { formatShortcut, type ShortcutId } from '../../shortcuts/shortcutTable.ts'
import type { BoardMenu } from '../boardMenu.ts'

export const LINE = { line: true } as const

/** The chord beside an item that a key does too. */
export function keysOf(id: ShortcutId, { language }: BoardMenu): string | undefined {
  return formatShortcut(id, detectPlatform(), language)
}

/** Why an item that lays the board out may not act now. */
export function whileBusy({ editor, t }: BoardMenu): string | undefined {
  return editor.layout.busy && t('menu.layoutBusy')
}

interface Choice<Value> {
  readonly value: Value
  readonly label: string
}

/** Rows of which the chosen one has the tick. */
export function choicesOf<Value>(
  choices: readonly Choice<Value>[],
  chosen: Value,
  choose: (value: Value) => void,
): readonly MenuAct[] {
  return choices.map(({ value, label }) => ({
    label,
    checked: value === chosen,
    radio: true,
    onSelect: () => choose(value),
  }))
}

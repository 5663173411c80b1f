import { formatShortcut, type ShortcutId } from '../../shortcuts/shortcutTable.ts'
import type { CanvasMenuFacts, CanvasMenuItem, MenuArgs } from '../canvasMenu.ts'

export function separator(id: string): CanvasMenuItem {
  return { id, label: '', divider: true }
}

/** The chord beside an item that a key does too. */
export function keysOf(
  id: ShortcutId,
  { platform, language }: CanvasMenuFacts,
): Pick<CanvasMenuItem, 'shortcut'> {
  const shortcut = formatShortcut(id, platform, language)
  return shortcut === undefined ? {} : { shortcut }
}

/** An item that may not act now and says why; without a reason it may. */
export function refusedBy(
  reason: string | false | undefined,
): Pick<CanvasMenuItem, 'disabled' | 'disabledReason'> {
  return reason ? { disabled: true, disabledReason: reason } : {}
}

interface Choice<Value> {
  readonly value: Value
  readonly label: string
}

interface Choices<Value> {
  /** The id of each choice is this with its value. */
  readonly under: string
  readonly action: string
  readonly choices: readonly Choice<Value>[]
  readonly chosen?: Value
  args(value: Value): MenuArgs
}

/** Rows of which the chosen one has the tick. */
export function choicesOf<Value extends string>({
  under,
  action,
  choices,
  args,
  ...given
}: Choices<Value>): readonly CanvasMenuItem[] {
  return choices.map(({ value, label }) => ({
    id: `${under}-${value}`,
    label,
    action,
    args: args(value),
    ...('chosen' in given && { checked: value === given.chosen }),
  }))
}

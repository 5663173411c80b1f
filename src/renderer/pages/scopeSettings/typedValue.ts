import { fieldOver } from '#renderer/model/allCommands/fieldOver.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { SettingsPatch } from '#renderer/shell/parts/scopeSettings.ts'

export interface SaidField<Value> {
  readonly field: keyof SettingsPatch
  /** As the scope says it. */
  readonly held: Value
  /** What is to be written. */
  said(value: Value): unknown
}

/** What somebody has written in a field, until the scope says it. */
export interface TypedValue<Value> {
  readonly value: Value
  /** `asked`: others have written something else there, and the person says which of both stays. */
  readonly stage: 'asked' | 'sent' | 'typed'
  /** What was held as it began. While something that was sent is on its way, that may be either of two. */
  readonly known: readonly Value[]
  /** The store did not take it. Its id is that of the write that is kept for another try. */
  readonly refused?: { readonly id: number | undefined }
}

export function typedOver<Value>(
  before: TypedValue<Value> | undefined,
  value: Value,
  held: Value,
): TypedValue<Value> {
  if (!before) return { stage: 'typed', value, known: [held] }
  const isOnItsWay = before.stage === 'sent' && !before.refused
  return { stage: 'typed', value, known: isOnItsWay ? [before.value, held] : before.known }
}

/** What is due once the field is left, or goes. */
export function dueFor<Value>(
  { value, stage, known, refused }: TypedValue<Value>,
  { field, held, said }: SaidField<Value>,
): 'ask' | 'nothing' | 'over' | 'send' {
  const theirs = said(held)
  const isHeld = (each: Value) => same(said(each), theirs)
  // What was sent lasts until the scope says something else than it did then.
  if (stage === 'sent') return refused || known.some(isHeld) ? 'nothing' : 'over'
  if (isHeld(value)) return 'over'

  const meetsTheirs = (before: Value) =>
    !fieldOver(field, { before: said(before), mine: said(value), theirs }).agree
  return stage === 'asked' || known.every(meetsTheirs) ? 'ask' : 'send'
}

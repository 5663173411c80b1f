import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { commandOver } from '#renderer/model/allCommands/commandOver.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Drawing } from '#renderer/model/kinds/diagram.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

import type { Resolution } from '../pending/conflict.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { idsHeld, type MadeAgain, remint, rewritten, type Swaps } from '../session/freshIds.ts'

/** What a person wants of two changes to the same thing. */
export type SettleChoice =
  | { readonly keep: 'mine' }
  | { readonly keep: 'theirs' }
  /** Our change is given up, whatever else is in it. */
  | { readonly keep: 'nothing' }
  /** Ours in these fields: "name", or "ratings/risk" for one part of a field. */
  | { readonly keep: 'merge'; readonly fields: readonly string[] }

interface FieldPatch {
  readonly type: 'element.update' | 'relation.update'
  readonly id: string
  readonly patch: { readonly [field: string]: unknown }
}

/** Our patch, where the person can choose field by field; nothing where the changes are of different kinds. */
export function mergeable({ command, competing }: Resolution): FieldPatch | undefined {
  const ours = patchOf(command)
  const theirs = competing.flatMap((step) => patchOf(step.command) ?? [])
  const isSame = theirs.every(({ id, type }) => id === ours?.id && type === ours.type)
  return theirs.length > 0 && isSame ? ours : undefined
}

/** What to do to the model for this answer; nothing where nothing of ours is to be put back. */
export function commandFor(
  conflict: Resolution,
  choice: SettleChoice,
  head: Model,
): { readonly command: Command; readonly swaps?: Swaps } | undefined {
  if (choice.keep === 'nothing') return undefined
  if (choice.keep === 'theirs') return besideTheirs(conflict, head)
  if (choice.keep === 'mine') return madeAgain(conflict, head)
  const ours = patchOf(conflict.command)
  const patch = ours && chosenOf(ours, choice.fields, head)
  return patch && Object.keys(patch).length > 0 ? { command: { ...ours, patch } } : undefined
}

/** Only the shapes that both drew are in dispute: what else we drew stays, beside theirs. */
function besideTheirs({ command, replaced }: Resolution, head: Model) {
  const { drawing: theirs } = head.diagrams.get(String(command.id)) ?? {}
  if (!replaced || !theirs || !drawingIn(command)) return undefined
  const drawn = apply(head, command)
  if (!drawn.ok) return undefined
  const { command: joined } = commandOver({ ...command, patch: { drawing: theirs } }, replaced, drawn.model)
  return drawingIn(joined)?.xml === theirs.xml ? undefined : { command: joined }
}

/** The drawing that a change saves. */
export function drawingIn({ type, patch }: Command): Drawing | undefined {
  return type === 'diagram.update' && isPlainRecord(patch) ? (patch['drawing'] as Drawing) : undefined
}

/** Our command as it can land on this model. */
export function madeAgain(
  { command, replaced = {} }: Pick<Resolution, 'command' | 'replaced'>,
  head: Model,
): MadeAgain | { readonly command: Command } {
  const over = commandOver(command, replaced, head).command
  return remint(over, idsHeld(head)) ?? { command: over }
}

/** Ours was put back. The conflicts that came after it go on about the same records. */
export function settleKept(
  work: SessionWork,
  { changeId, scope }: Resolution,
  swaps: Swaps = new Map(),
): void {
  const waiting = work.unresolvedOn(scope)
  const after = waiting.slice(waiting.findIndex((conflict) => conflict.changeId === changeId) + 1)
  if (swaps.size > 0) for (const later of after) work.amend(later.changeId, rewritten(later.command, swaps))
  work.settle(changeId)
}

function patchOf(command: Command): FieldPatch | undefined {
  const { type, id, patch } = command
  if ((type !== 'element.update' && type !== 'relation.update') || typeof id !== 'string') return undefined
  return isPlainRecord(patch) ? { type, id, patch } : undefined
}

/** Of a field that is chosen in part, the other parts stay as everybody has them now. */
function chosenOf({ type, id, patch }: FieldPatch, fields: readonly string[], head: Model) {
  const ours = new Map(Object.entries(patch))
  const records: ReadonlyMap<string, object> = type === 'element.update' ? head.elements : head.relations
  const standing = new Map(Object.entries(records.get(id) ?? {}))
  const chosen = new Map<string, unknown>()
  for (const path of fields) {
    const [field = '', ...rest] = path.split('/')
    if (!ours.has(field)) continue
    const mine = ours.get(field)
    if (rest.length === 0 || !isPlainRecord(mine)) {
      chosen.set(field, mine)
      continue
    }
    const base = chosen.get(field) ?? standing.get(field)
    const part = rest.join('/')
    const value = Object.hasOwn(mine, part) ? mine[part] : undefined
    chosen.set(field, Object.fromEntries([...Object.entries(isPlainRecord(base) ? base : {}), [part, value]]))
  }
  return Object.fromEntries(chosen)
}

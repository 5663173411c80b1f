import { isOrder, isPlace } from '#renderer/model/allCommands/besideTheirs.ts'
import { createdBy } from '#renderer/model/allCommands/createdBy.ts'
import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { listOfKind } from '#renderer/model/kinds/recordLists.ts'
import { type Model, recordsIn } from '#renderer/model/kinds/workingModel.ts'
import { isRowWithId, isText, textsIn } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Resolution } from '../pending/conflict.ts'

/** Who was there before us, and when. */
export function theirSide(
  { competing: [first] }: Pick<Resolution, 'competing'>,
  s: Translate,
): { readonly who: string; readonly at?: number } {
  if (!first) return { who: s('hosted.settle.somebody') }
  const who = first.byName || first.by || s('hosted.settle.somebody')
  return first.at > 0 ? { who, at: first.at } : { who }
}

type Met = Pick<Resolution, 'command' | 'competing'>

/** What a conflict is about, in a few words. */
export function titleOf(conflict: Met, model: Model, s: Translate): string | undefined {
  const [name, ...others] = namesOf(conflict, model)
  return name && others.length > 0 ? s('hosted.settle.andMore', { name, more: others.length }) : name
}

/** The names that everybody now reads on what a conflict is about. */
export function namesOf({ command, competing }: Met, model: Model): readonly string[] {
  const theirs = competing.flatMap((step) => partsOf(step.command)).flatMap(rowsIn)
  const names = partsOf(command).flatMap((part) => {
    // Who first moves a block of a poster states the places of all others, too.
    const apart = rowsIn(part).filter((row) => !theirs.some((other) => same(row, other)))
    const ids = isText(part.id) ? [part.id] : apart.map((row) => (isText(row) ? row : row.id))
    return ids.flatMap((id) => nameOf(part, id, model) ?? [])
  })
  const made = createdBy(command).flatMap(({ record }) => saidName(record) ?? [])
  return [...new Set(made.length > 0 ? made : names)]
}

/** What others have removed of all that a change names, as it was called: by their step, or else by the change itself. */
export function removedName(
  { command, competing }: Met,
  history: readonly SessionStep[],
): string | undefined {
  const named = new Set(textsIn(command))
  const removed = history
    .filter(({ stepId }) => competing.some((step) => step.stepId === stepId))
    .flatMap(({ inverses }) => inverses.flatMap(createdBy))
    .filter(({ record }) => named.has(record.id))
    .map(({ record }) => record)
  const patches = partsOf(command).map(({ patch }) => patch)
  return [...removed, ...patches].flatMap((record) => saidName(record) ?? [])[0]
}

/** The rows of a board that a single command writes. */
function rowsIn(command: Command): readonly (string | { readonly id: string })[] {
  const rows: readonly unknown[] = Object.values(command).find(Array.isArray) ?? []
  return rows.filter((row) => isText(row) || isRowWithId(row))
}

function nameOf({ type, diagramId }: Command, id: string, model: Model): string | undefined {
  const group = isText(diagramId) ? model.diagrams.get(diagramId)?.groups.get(id) : undefined
  // What stands on a board is an element or a group.
  const list = listOfKind(type.split('.')[0] ?? '') ?? 'elements'
  return saidName(recordsIn(model, list).by.get(id) ?? group)
}

function saidName(record: unknown): string | undefined {
  const { name, title, label } = recordOf(record)
  return [name, title, label].filter(isText).find((said) => said !== '')
}

/** Whether a change only says where things stand, on a board or in a list. */
export const isMoveOnly = ({ command }: Pick<Resolution, 'command'>): boolean =>
  partsOf(command).every((part) => isPlace(part) || isOrder(part))

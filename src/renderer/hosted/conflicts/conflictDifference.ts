import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { Change } from '#renderer/model/differences/change.ts'
import { diffModels } from '#renderer/model/differences/diffModels.ts'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import { summariseCommands } from '#renderer/model/history/summariseCommands.ts'
import { isPicked } from '#renderer/model/kinds/personReference.ts'
import { listOfKind } from '#renderer/model/kinds/recordLists.ts'
import { type Model, recordsIn, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import type { Resolution } from '../pending/conflict.ts'
import { madeAgain } from './settleCommand.ts'

/** What a conflict is about, on the model that everybody has now. */
export interface ConflictDifference {
  readonly mine: ActivityLine
  readonly theirs: readonly ActivityLine[]
  /** What our change would still do to single fields. */
  readonly fields: readonly FieldDifference[]
  /** Why our change no longer applies. */
  readonly refused?: string
}

interface FieldDifference {
  /** "name", or "ratings/risk" for one part of a field. */
  readonly field: string
  readonly mine: unknown
  readonly theirs: unknown
}

export function conflictDifference(conflict: Resolution, head: Model): ConflictDifference {
  const { command, competing } = conflict
  const mine = summariseCommands([command], head)
  const theirs = competing.map((step) => summariseCommands([step.command], head))
  const answer = apply(head, madeAgain(conflict, head).command)
  if (!answer.ok) return { mine, theirs, fields: [], refused: answer.reason }
  const changes = diffModels(storedForm(head), storedForm(answer.model))
  return { mine, theirs, fields: changes.flatMap((change) => fieldsOf(change, head, answer.model)) }
}

const BY_FIELD: readonly string[] = ['diagram', 'element', 'relation']

/** Lists and records of the other kinds say too little as a value. */
const isWord = (value: unknown) => value === undefined || typeof value === 'string' || isPicked(value)

function fieldsOf({ kind, what, id, fields = [] }: Change, head: Model, after: Model): FieldDifference[] {
  const list = listOfKind(what)
  if (kind !== 'changed' || !list) return []
  const [was, is] = [head, after].map(
    (model) => new Map<string, unknown>(Object.entries(recordsIn(model, list).by.get(id) ?? {})),
  )
  return fields
    .filter((field) => BY_FIELD.includes(what) || isWord(is?.get(field) ?? was?.get(field)))
    .flatMap((field) => partsOf(field, is?.get(field), was?.get(field)))
}

function partsOf(field: string, mine: unknown, theirs: unknown): FieldDifference[] {
  // Who is meant is one value, whether picked or typed.
  const [ours, others] = [mine, theirs].map(
    (value) => new Map(Object.entries(isPlainRecord(value) && !isPicked(value) ? value : {})),
  )
  const parts = [...new Set([...(ours?.keys() ?? []), ...(others?.keys() ?? [])])]
  if (parts.length === 0) return [{ field, mine, theirs }]
  return parts
    .map((part) => ({ field: `${field}/${part}`, mine: ours?.get(part), theirs: others?.get(part) }))
    .filter((row) => !same(row.mine, row.theirs))
}

import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Change } from '#renderer/model/differences/change.ts'
import { diffModels } from '#renderer/model/differences/diffModels.ts'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import { summariseCommands } from '#renderer/model/history/summariseCommands.ts'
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
  /** What our change would still do. */
  readonly changes: readonly Change[]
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
  const others = competing.map((step) => step.command)
  const mine = summariseCommands([withoutAgreed(command, others)], head)
  const theirs = others.map((their) => summariseCommands([withoutAgreed(their, [command])], head))
  const answer = apply(head, madeAgain(conflict, head).command)
  if (!answer.ok) return { mine, theirs, changes: [], fields: [], refused: answer.reason }
  const changes = diffModels(storedForm(head), storedForm(answer.model))
  return { mine, theirs, changes, fields: changes.flatMap((change) => fieldsOf(change, head, answer.model)) }
}

interface Place {
  readonly id: string
}

/** Without the places that both give alike: who first moves a block of a poster states those of all others, too. */
function withoutAgreed(command: Command, others: readonly Command[]): Command {
  const agreed = new Map(others.flatMap(placesIn).map((place) => [place.id, place]))
  const isApart = (place: Place) => !same(place, agreed.get(place.id))
  const places = placesIn(command)
  if (places.every(isApart) || !places.some(isApart)) return command

  const apart = (each: Command): readonly Command[] => {
    if (Array.isArray(each.commands)) return (each.commands as readonly Command[]).flatMap(apart)
    if (each.type !== 'node.set') return [each]
    const nodes = placesIn(each).filter(isApart)
    return nodes.length > 0 ? [{ ...each, nodes }] : []
  }
  return { type: 'transaction', commands: apart(command) }
}

function placesIn({ type, commands, nodes }: Command): readonly Place[] {
  if (Array.isArray(commands)) return (commands as readonly Command[]).flatMap(placesIn)
  return type === 'node.set' ? (nodes as readonly Place[]) : []
}

const BY_FIELD: readonly string[] = ['diagram', 'element', 'relation']

/** Lists and records of the other kinds say too little as a value. */
const isWord = (value: unknown) => value === undefined || typeof value === 'string'

function fieldsOf({ kind, what, id, fields = [] }: Change, head: Model, after: Model): FieldDifference[] {
  const list = listOfKind(what)
  if (kind !== 'changed' || !list) return []
  const [was, is] = [head, after].map(
    (model) => new Map<string, unknown>(Object.entries(recordsIn(model, list).by.get(id) ?? {})),
  )
  const isSaid = BY_FIELD.includes(what) || fields.every((field) => isWord(is?.get(field) ?? was?.get(field)))
  return isSaid ? fields.flatMap((field) => partsOf(field, is?.get(field), was?.get(field))) : []
}

function partsOf(field: string, mine: unknown, theirs: unknown): FieldDifference[] {
  const [ours, others] = [mine, theirs].map(
    (value) => new Map(Object.entries(isPlainRecord(value) ? value : {})),
  )
  const parts = [...new Set([...(ours?.keys() ?? []), ...(others?.keys() ?? [])])]
  if (parts.length === 0) return [{ field, mine, theirs }]
  return parts
    .map((part) => ({ field: `${field}/${part}`, mine: ours?.get(part), theirs: others?.get(part) }))
    .filter((row) => !same(row.mine, row.theirs))
}

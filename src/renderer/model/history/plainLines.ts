import type { Command } from '../commands/command.ts'
import type { Comment } from '../kinds/comment.ts'
import { KINDS, listOfKind, type NameLookups } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { causesOf, commentsOf, type Model, recordsIn } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import type { ActivityLine } from './activityLine.ts'
import { elementName, type NameElsewhere, nameValue, type StepTold } from './stepTold.ts'

const VERBS = new Map([
  ['add', 'Added'],
  ['update', 'Changed'],
  ['remove', 'Removed'],
])

/** The line of a record whose list needs no rules of its own: its word, and what was done. */
export function plainLine({ lead, before, nameElsewhere }: StepTold): ActivityLine | undefined {
  if (lead.type === 'cause.update') return causeLine(lead, before)

  const [kind = '', verb = ''] = lead.type.split('.')
  if (kind === 'comment') return commentLine(lead, before, nameElsewhere)
  const list = listOfKind(kind)
  const done = VERBS.get(verb)
  if (!list || !done) return undefined
  const { step, commands } = KINDS[list]
  if (step === 'own') return undefined

  const record = verb === 'add' ? lead[commands.payload] : recordsIn(before, list).by.get(lead.id as string)
  const nameOf = KINDS[list].nameOf as (record: unknown, names: NameLookups) => string | undefined
  const name = record === undefined ? undefined : nameOf(record, namesIn(before, nameElsewhere))
  return { key: `activity.${step.word}${done}`, ...nameValue(name) }
}

function causeLine({ id, patch }: Command, before: Model): ActivityLine {
  const held = causesOf(before).get(id as string)
  const isRoot = isPlainRecord(patch) && 'root' in patch ? Boolean(patch.root) : Boolean(held?.root)
  const key =
    isRoot === Boolean(held?.root)
      ? 'activity.causeChanged'
      : isRoot
        ? 'activity.causeMadeRoot'
        : 'activity.causeMadeCause'
  return { key, ...nameValue(held?.title) }
}

/** Comments are put back and taken away by commands of their own, which others see when somebody undoes. */
function commentLine(
  { type, id, comment }: Command,
  before: Model,
  nameElsewhere?: NameElsewhere,
): ActivityLine | undefined {
  const written = comment as Comment | undefined
  const held = commentsOf(before).get(written?.id ?? (id as string))
  const told = written ?? held
  if (!told) return undefined
  const isTaken = type === 'comment.remove' || type === 'comment.take'
  // Where a step is told later, what it added stands there already.
  const isAdded = type === 'comment.add' || !held
  const key = isTaken
    ? 'activity.commentRemoved'
    : isAdded
      ? 'activity.commentAdded'
      : 'activity.commentChanged'
  return { key, ...nameValue(KINDS.comments.nameOf(told, namesIn(before, nameElsewhere))) }
}

function namesIn(model: Model, nameElsewhere?: NameElsewhere): NameLookups {
  return {
    element: (id) => elementName(model, id) ?? nameElsewhere?.(id),
    record: (about) => nameOfRecord(model, about),
  }
}

function nameOfRecord(model: Model, { kind, id }: RecordReference): string | undefined {
  const list = listOfKind(kind)
  const record = list && recordsIn(model, list).by.get(id)
  const { title, name } = (record ?? {}) as { readonly title?: string; readonly name?: string }
  return title ?? name
}

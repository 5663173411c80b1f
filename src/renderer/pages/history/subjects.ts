import type { Option } from '#renderer/kit/fields/optionKeys.ts'
import type { Change } from '#renderer/model/differences/change.ts'
import type { RestoreSubject } from '#renderer/model/history/restoreCommand.ts'
import { subjectValue } from '#renderer/model/history/subjectPlace.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { scopesHolding } from '#renderer/model/treeIndex/indexEntry.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { aboutRecord } from '#renderer/records/changes/changeRows.ts'
import { byId } from '#shared/order.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What the history can be narrowed to. */
export function subjectOptions(
  { diagrams, elements, decisions = [] }: StoredModel,
  subject: RestoreSubject | undefined,
  s: Translate,
): readonly Option[] {
  const options = (
    what: RestoreSubject['what'],
    group: string,
    named: readonly { id: string; name: string }[],
  ) => named.map(({ id, name }) => ({ value: subjectValue({ what, id }), label: name, group }))
  return [
    { value: '', label: s('history.everything') },
    ...options('diagram', s('history.diagrams'), diagrams),
    ...options(
      'description',
      s('history.descriptions'),
      elements.filter(({ id, description }) => description !== undefined || id === subject?.id),
    ),
    ...options(
      'decision',
      s('history.decisions'),
      decisions.map(({ id, title }) => ({ id, name: title })),
    ),
  ]
}

/** The name by which the first of the models calls it that has it. */
export function nameOfSubject(
  { what, id }: RestoreSubject,
  models: readonly (StoredModel | undefined)[],
): string {
  const names = models.map((model) => {
    if (what === 'decision') return model?.decisions?.find((decision) => decision.id === id)?.title
    const records = what === 'diagram' ? model?.diagrams : model?.elements
    return records?.find((record) => record.id === id)?.name
  })
  return names.find((name) => name !== undefined) ?? id
}

export function recordOf({ what, id }: RestoreSubject): RecordReference {
  return { kind: what === 'description' ? 'element' : what, id }
}

export function isChangeOf(change: Change, subject: RestoreSubject): boolean {
  if (!aboutRecord(change, recordOf(subject))) return false
  return (
    subject.what !== 'description' ||
    change.kind !== 'changed' ||
    change.fields?.includes('description') === true
  )
}

/** The scopes whose history tells of the subject, the one at the path first: a description also stands in others. */
export function scopesOf(
  subject: RestoreSubject | undefined,
  path: string,
  index: Pick<TreeIndex, 'lookup'>,
): readonly string[] {
  const entry = subject?.what === 'description' ? index.lookup(subject.id) : undefined
  const others = new Set(entry ? scopesHolding(entry) : [])
  others.delete(path)
  return [path, ...[...others].toSorted(byId)]
}

import { commentedName } from '../comments/commentable.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Element } from '../kinds/element.ts'
import type { PrincipleReference } from '../kinds/principle.ts'
import { LABEL_PREFIX, numberLabel, RECORD_LISTS, type RecordListName } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { decisionsOf, type Model, recordsIn, type StoredModel } from '../kinds/workingModel.ts'
import { isAboutRecord, isCiting } from './citable.ts'

/** The number and name of a record that cites; its id when it is gone. */
export function recordLabelIn(model: Model, about: RecordReference): string {
  const name = commentedName(model, about)
  if (!isCiting(about.kind)) return name
  const record = recordsIn<RecordListName>(model, RECORD_LISTS[about.kind]).by.get(about.id)
  const isNumbered = LABEL_PREFIX[about.kind] !== undefined && record && 'number' in record
  return isNumbered ? `${numberLabel(about.kind, record.number)} ${name}` : name
}

/** What is read of a scope that is not open. */
interface ScopeElsewhere extends Pick<StoredModel, 'observations' | 'solutions' | 'transitions'> {
  readonly elements: readonly Pick<Element, 'id' | 'name'>[]
}

/** The same of a record in another scope. Its decisions are read only where it is open. */
export function labelElsewhere(
  model: ScopeElsewhere | undefined,
  { kind, id }: RecordReference,
): string | undefined {
  const named = <Held extends { readonly id: string }>(records: readonly Held[] = []) =>
    records.find((record) => record.id === id)
  if (kind === 'element') return named(model?.elements)?.name
  if (kind !== 'observation' && kind !== 'solution' && kind !== 'transition') return undefined
  const record = named<{ readonly id: string; readonly number: number; readonly title: string }>(
    model?.[RECORD_LISTS[kind]],
  )
  return record && `${numberLabel(kind, record.number)} ${record.title}`
}

/** What the other records about the same element cite. */
export function citedNearbyIn(
  model: Model,
  citations: readonly Citation[],
  about: RecordReference,
): readonly PrincipleReference[] {
  const subject = subjectOf(model, about)
  if (subject === undefined) return []
  return citations
    .filter((citation) => !isAboutRecord(citation, about) && subjectOf(model, citation.about) === subject)
    .map(({ principle }) => principle)
}

function subjectOf(model: Model, { kind, id }: RecordReference): string | undefined {
  if (kind === 'element') return id
  return kind === 'decision' ? decisionsOf(model).get(id)?.subjectId : undefined
}

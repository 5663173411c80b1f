/*
 * Pairs the records of two states of a model by id and flattens what differs into one list of
 * changes. A record found on one side is added or removed; one found on both is compared field by
 * field. Each list of records supplies its own way of naming a row, and the lookups for that span
 * both states, so that something removed can still be named. Boards held by both states are then
 * compared once more for members and layout.
 */
import type { Element } from '../kinds/element.ts'
import {
  KINDS,
  listOfKind,
  type NameLookups,
  RECORD_LIST_NAMES,
  recordId,
  type RecordKind,
  type RecordListName,
  type Records,
} from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { type Relation, relationWords } from '../kinds/relation.ts'
import { MODEL_SETTINGS, type StoredModel } from '../kinds/workingModel.ts'
import { index } from '../lists/indexed.ts'
import { layoutChange, membershipChanges } from './boardChanges.ts'
import type { Change } from './change.ts'
import { changedFields } from './changedFields.ts'
import { type Pair, pairs, pairsById } from './pairs.ts'

/** All that differs between two models of one scope: its own fields, its records, then what lies on the boards. */
export function diffModels(before: StoredModel, after: StoredModel): Change[] {
  const was = elementsById(before)
  const is = elementsById(after)
  // The later state wins, so a renamed element appears under its new name and a removed one under
  // its last.
  const names: NameLookups = {
    element: (id) => (is.get(id) ?? was.get(id))?.name,
    record: (about) => recordName(after, about) ?? recordName(before, about),
  }
  // A Map keeps the last value set for a key, so the later row replaces the earlier one of the
  // same id.
  const relations = new Map(
    [...(before.relations ?? []), ...(after.relations ?? [])].map((row) => [row.id, row]),
  )

  function changesIn(list: RecordListName): Change[] {
    switch (list) {
      case 'elements':
      case 'diagrams':
        return recordChanges(list, before, after, ({ name }) => ({ name }))
      // A removed relation takes its names from the earlier elements, because its ends may have
      // gone with it: 'CRM → ERP' stays readable when erp was removed too.
      case 'relations':
        return recordChanges(list, before, after, (relation, isHeld) => ({
          name: nameOfRelation(relation, isHeld ? is : was),
          relationType: relation.type,
        }))
      // A key starts with the id of what the mark is about, up to the first space: 'f x' gives
      // 'f'. Elements are tried before relations, and an id that matches neither is shown as it
      // is.
      case 'checkMarks':
        return recordChanges(list, before, after, ({ key }) => {
          const [subject = key] = key.split(' ')
          const relation = relations.get(subject)
          return { name: names.element(subject) ?? (relation ? nameOfRelation(relation, is) : subject) }
        })
      default: {
        // The cast is needed because `list` still stands for several kinds here, whose naming
        // functions take different records.
        const nameOf = KINDS[list].nameOf as (record: unknown, names: NameLookups) => string | undefined
        return recordChanges(list, before, after, (record) => ({ name: nameOf(record, names) }))
      }
    }
  }

  // A board that came or went is told by its own record alone, without rows for its members or
  // layout.
  const boards = pairsById(before.diagrams, after.diagrams).flatMap((pair) =>
    pair.was && pair.is ? [{ was: pair.was, is: pair.is }] : [],
  )
  return [
    ...settingsChange(before, after),
    ...RECORD_LIST_NAMES.flatMap(changesIn),
    // An element that came or went is told once, by its own record.
    ...boards
      .flatMap((board) => membershipChanges(board.was, board.is, names))
      .filter(({ id }) => was.has(id) === is.has(id)),
    ...boards.flatMap((board) => layoutChange(board.was, board.is)),
  ]
}

function settingsChange(before: StoredModel, after: StoredModel): Change[] {
  // Keeps the settings and drops the record lists, which are compared record by record instead.
  const fields = changedFields(before, after).filter((field) => Object.hasOwn(MODEL_SETTINGS, field))
  return fields.length > 0 ? [{ kind: 'changed', what: 'project', id: '', name: after.name, fields }] : []
}

/** How a record is told; `isHeld` says whether the later model still holds it. */
type Telling<R> = (record: R, isHeld: boolean) => Pick<Change, 'name' | 'relationType'>

/**
 * `L` ties the list to its record type, so `tell` receives the records of that very list.
 */
function recordChanges<L extends RecordListName>(
  list: L,
  before: StoredModel,
  after: StoredModel,
  tell: Telling<Records[L]>,
): Change[] {
  const what = KINDS[list].kind
  const rows = (model: StoredModel) => model[list] as readonly Records[L][] | undefined
  return pairs(rows(before), rows(after), (record) => recordId(list, record)).flatMap((pair) =>
    compare(what, pair, tell),
  )
}

/**
 * A changed record is told as it is now. Records that differ only in members or geometry give no
 * row here, since `changedFields` leaves those out.
 */
function compare<R extends object>(what: RecordKind, { id, was, is }: Pair<R>, tell: Telling<R>): Change[] {
  if (!is) return was ? [{ kind: 'removed', what, id, ...tell(was, false) }] : []
  if (!was) return [{ kind: 'added', what, id, ...tell(is, true) }]

  const fields = changedFields(was, is)
  if (fields.length === 0) return []

  const { ref } = is as { readonly ref?: string }
  // The field list decides, not the value: a `ref` that was dropped is undefined now but still
  // listed, and gives an empty `refChanged`.
  const isDefinedElsewhere = what === 'element' && fields.includes('ref')
  return [
    {
      kind: 'changed',
      what,
      id,
      ...tell(is, true),
      fields,
      ...(isDefinedElsewhere && { refChanged: ref === undefined ? {} : { to: ref } }),
    },
  ]
}

function elementsById({ elements = [] }: Partial<StoredModel>): ReadonlyMap<string, Element> {
  return index(elements, ({ id }) => id).by
}

/**
 * An end that is not among the given elements is written as its id.
 */
function nameOfRelation(relation: Relation, elements: ReadonlyMap<string, Element>): string {
  return relationWords(relation, (id) => elements.get(id)?.name ?? id)
}

/** The title or name of the record that a comment or a citation is about. */
export function recordName(model: StoredModel, { kind, id }: RecordReference): string | undefined {
  // An unknown kind has no list and a known one may be absent from the model; both end in
  // undefined instead of an error.
  const list = listOfKind(kind)
  const records = (list && model[list]) ?? []
  const record = records.find((each) => list && recordId(list, each) === id)
  // A title goes before a name, and a record with neither gives undefined.
  const { title, name } = (record ?? {}) as { readonly title?: string; readonly name?: string }
  return title ?? name
}

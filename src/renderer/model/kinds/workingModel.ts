import { readOnce } from '#shared/readOnce.ts'

import { index, type Rows, unindex } from '../lists/indexed.ts'
import type { AspectScale } from './aspectScales.ts'
import type { AspectColumn } from './diagram.ts'
import type { PrincipleGroup } from './principle.ts'
import { RECORD_LIST_NAMES, recordId, type RecordListName, type Records } from './recordLists.ts'
import { type Diagram, fromDiagram, toDiagram } from './workingBoard.ts'

/** What a model says of its scope beside its records. */
export interface ModelFields {
  readonly name: string
  readonly description?: string
  readonly defaultAuthor?: string
  readonly defaultAspectConfig?: readonly AspectColumn[]
  readonly aspectScales?: readonly AspectScale[]
  readonly principleGroups?: readonly PrincipleGroup[]
  /** Kept for files that other versions wrote; nothing here reads them. */
  readonly formatVersion?: unknown
  readonly adrLinks?: unknown
  readonly explicitFields?: { readonly [element: string]: unknown }
}

/** The records that lie with a scope and did not read, as its source found them. They are never written from here. */
export type UnreadRecords = {
  readonly [L in RecordListName]?: readonly { readonly file: string; readonly number: number }[]
}

interface ReadInPart {
  readonly unread?: UnreadRecords
}

/** The fields that people set. */
export const MODEL_SETTINGS = {
  name: true,
  description: true,
  defaultAuthor: true,
  defaultAspectConfig: true,
  aspectScales: true,
  principleGroups: true,
} as const satisfies { readonly [Field in keyof ModelFields]: true }

type AlwaysPresent = 'elements' | 'relations' | 'diagrams'

/** A model as files, storage and agents see it. */
export type StoredModel = ModelFields & { readonly [L in AlwaysPresent]: readonly Records[L][] } & {
  readonly [L in Exclude<RecordListName, AlwaysPresent>]?: readonly Records[L][]
} & ReadInPart

/** The records as a working model holds them. */
export interface WorkingRecords extends Omit<Records, 'diagrams'> {
  diagrams: Diagram
}

/** A model as commands change it and screens read it. It is never changed in place. */
export type Model = ModelFields & {
  readonly [L in AlwaysPresent]: ReadonlyMap<string, WorkingRecords[L]>
} & {
  readonly [L in Exclude<RecordListName, AlwaysPresent>]?: ReadonlyMap<string, WorkingRecords[L]>
} & { readonly order: ListOrders } & ReadInPart

/** The ids of every list in their order, empty for a list that is absent. */
export type ListOrders = { readonly [L in RecordListName]: readonly string[] }

const NONE: ReadonlyMap<string, never> = new Map<string, never>()

export function fromArrays(stored: StoredModel): Model {
  const model: Record<string, unknown> = { ...stored }
  const order: Record<string, readonly string[]> = {}
  for (const list of RECORD_LIST_NAMES) {
    const records = stored[list] ?? (isAlwaysPresent(list) ? [] : undefined)
    const rows = records && index<Records[RecordListName]>(records, (record) => recordId(list, record))
    order[list] = rows?.order ?? []
    if (rows) model[list] = rows.by
  }
  const diagrams = index((stored.diagrams ?? []).map(toDiagram), ({ id }) => id)
  return { ...model, diagrams: diagrams.by, order } as unknown as Model
}

export function toArrays(model: Model): StoredModel {
  const { order, ...stored } = model
  const lists = RECORD_LIST_NAMES.flatMap((list) => {
    const by: ReadonlyMap<string, unknown> | undefined = model[list]
    return by ? [[list, unindex(by, order[list])]] : []
  })
  const diagrams = unindex(model.diagrams, order.diagrams).map(fromDiagram)
  return { ...stored, ...Object.fromEntries(lists), diagrams }
}

/** The same lists for the same model, so that their identity tells that nothing has changed. */
export const storedForm = readOnce(toArrays)

function isAlwaysPresent(list: RecordListName): list is AlwaysPresent {
  return list === 'elements' || list === 'relations' || list === 'diagrams'
}

/** The records of a list, empty where it is absent. */
export function recordMap<L extends RecordListName>(
  model: Model,
  list: L,
): ReadonlyMap<string, WorkingRecords[L]> {
  return (model[list] as ReadonlyMap<string, WorkingRecords[L]> | undefined) ?? NONE
}

export function recordsIn<L extends RecordListName>(model: Model, list: L): Rows<WorkingRecords[L]> {
  return { by: recordMap(model, list), order: model.order[list] }
}

const mapIn =
  <L extends RecordListName>(list: L) =>
  (model: Model) =>
    recordMap(model, list)

const listIn =
  <L extends RecordListName>(list: L) =>
  (model: Model) => {
    const { by, order } = recordsIn(model, list)
    return unindex(by, order)
  }

export const decisionsOf = mapIn('decisions')
export const transitionsOf = mapIn('transitions')
export const observationsOf = mapIn('observations')
export const causesOf = mapIn('causes')
export const solutionsOf = mapIn('solutions')
export const unitTypesOf = mapIn('unitTypes')
export const rolesOf = mapIn('roles')
export const responsibilitiesOf = mapIn('responsibilities')
export const assignmentsOf = mapIn('assignments')
export const checkMarksOf = mapIn('checkMarks')
export const commentsOf = mapIn('comments')
export const citationsOf = mapIn('citations')
export const evaluationsOf = mapIn('evaluations')
export const principlesOf = mapIn('principles')

export const decisionList = listIn('decisions')
export const transitionList = listIn('transitions')
export const observationList = listIn('observations')
export const causeList = listIn('causes')
export const solutionList = listIn('solutions')
export const experimentList = listIn('experiments')
export const assignmentList = listIn('assignments')
export const principleList = listIn('principles')
export const commentList = listIn('comments')
export const citationList = listIn('citations')

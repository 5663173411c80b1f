import type { Assignment } from './assignment.ts'
import type { Cause } from './cause.ts'
import { type CheckMark, checkMarkId } from './checkMark.ts'
import type { Citation } from './citation.ts'
import type { Comment } from './comment.ts'
import type { Decision } from './decision.ts'
import type { StoredDiagram } from './diagram.ts'
import type { Element } from './element.ts'
import type { Evaluation } from './evaluation.ts'
import type { Experiment } from './experiment.ts'
import type { Observation } from './observation.ts'
import type { OperatingRule } from './operatingRule.ts'
import type { Principle } from './principle.ts'
import type { RecordReference } from './recordReference.ts'
import type { Relation } from './relation.ts'
import type { Responsibility } from './responsibility.ts'
import type { Role } from './role.ts'
import type { Solution } from './solution.ts'
import type { Transition } from './transition.ts'
import type { UnitType } from './unitType.ts'

/** The records of a scope's model, list by list. */
export interface Records {
  elements: Element
  relations: Relation
  diagrams: StoredDiagram
  decisions: Decision
  transitions: Transition
  observations: Observation
  causes: Cause
  solutions: Solution
  experiments: Experiment
  unitTypes: UnitType
  roles: Role
  responsibilities: Responsibility
  operatingRules: OperatingRule
  assignments: Assignment
  checkMarks: CheckMark
  comments: Comment
  principles: Principle
  citations: Citation
  evaluations: Evaluation
}

export type RecordListName = keyof Records

/** Finds the names that a record is told by, where it has none of its own. */
export interface NameLookups {
  element(id: string): string | undefined
  record(about: RecordReference): string | undefined
}

/** All that the rest of the system asks of a list of records. */
interface Kind<R> {
  /** The first word of the list's command types and write keys. */
  readonly kind: string
  idOf(record: R): string
  /** Whether a model leaves the list out while it is empty. */
  readonly absentWhenEmpty: boolean
  /** The field in which the plain family's "add" carries the record; 'own' for a table of its own. */
  readonly commands: 'own' | { readonly payload: string }
  /** How a restore of a whole past scope brings the list back. */
  readonly restore: 'own' | 'none' | 'rows' | 'list'
  /** How the activity line of a step is said: by the word in its text key, or by rules of its own. */
  readonly step: 'own' | { readonly word: string }
  /** Whether two models' lists are compared field by field, or by rules of their own. */
  readonly diff: 'own' | 'compare'
  /** How activity lines and differences call a record; they never name a person. */
  nameOf?(record: R, names: NameLookups): string | undefined
}

const ownId = ({ id }: { readonly id: string }) => id
const title = (record: { readonly title: string }) => record.title
const name = (record: { readonly name: string }) => record.name
const aboutName = ({ about }: { readonly about: RecordReference }, names: NameLookups) =>
  names.record(about) ?? about.id

const OWN = { idOf: ownId, commands: 'own', restore: 'own', step: 'own' } as const
const PLAIN = { idOf: ownId, absentWhenEmpty: true, diff: 'compare' } as const

/** The lists in the order in which a stored model has them. */
export const KINDS = {
  elements: { ...OWN, kind: 'element', absentWhenEmpty: false, diff: 'own' },
  relations: { ...OWN, kind: 'relation', absentWhenEmpty: false, diff: 'own' },
  diagrams: { ...OWN, kind: 'diagram', absentWhenEmpty: false, diff: 'own' },
  decisions: {
    ...PLAIN,
    kind: 'decision',
    commands: { payload: 'decision' },
    restore: 'own',
    step: { word: 'decision' },
    nameOf: title,
  },
  transitions: {
    ...PLAIN,
    kind: 'transition',
    commands: { payload: 'transition' },
    restore: 'none',
    step: { word: 'plan' },
    nameOf: title,
  },
  observations: {
    ...PLAIN,
    kind: 'observation',
    commands: { payload: 'observation' },
    restore: 'rows',
    step: { word: 'observation' },
    nameOf: title,
  },
  causes: {
    ...PLAIN,
    kind: 'cause',
    commands: { payload: 'cause' },
    restore: 'rows',
    step: { word: 'cause' },
    nameOf: title,
  },
  solutions: {
    ...PLAIN,
    kind: 'solution',
    commands: { payload: 'solution' },
    restore: 'rows',
    step: { word: 'solution' },
    nameOf: title,
  },
  experiments: {
    ...PLAIN,
    kind: 'experiment',
    commands: { payload: 'experiment' },
    restore: 'rows',
    step: { word: 'experiment' },
    nameOf: title,
  },
  unitTypes: {
    ...PLAIN,
    kind: 'unitType',
    commands: { payload: 'unitType' },
    restore: 'rows',
    step: 'own',
    nameOf: name,
  },
  roles: {
    ...PLAIN,
    kind: 'role',
    commands: { payload: 'role' },
    restore: 'rows',
    step: 'own',
    nameOf: name,
  },
  responsibilities: {
    ...PLAIN,
    kind: 'responsibility',
    commands: { payload: 'responsibility' },
    restore: 'rows',
    step: 'own',
    nameOf: name,
  },
  operatingRules: {
    ...PLAIN,
    kind: 'operatingRule',
    commands: { payload: 'rule' },
    restore: 'rows',
    step: 'own',
    nameOf: ownId,
  },
  assignments: {
    ...PLAIN,
    kind: 'assignment',
    commands: { payload: 'assignment' },
    restore: 'rows',
    step: 'own',
    nameOf: ({ unitId }: Assignment, names: NameLookups) => names.element(unitId) ?? unitId,
  },
  checkMarks: { ...OWN, kind: 'checkMark', idOf: checkMarkId, absentWhenEmpty: true, diff: 'own' },
  comments: { ...OWN, kind: 'comment', absentWhenEmpty: true, diff: 'compare', nameOf: aboutName },
  principles: {
    ...PLAIN,
    kind: 'principle',
    commands: { payload: 'principle' },
    restore: 'rows',
    step: { word: 'principle' },
    nameOf: title,
  },
  citations: {
    ...PLAIN,
    kind: 'citation',
    commands: { payload: 'citation' },
    restore: 'own',
    step: { word: 'citation' },
    nameOf: aboutName,
  },
  evaluations: {
    ...PLAIN,
    kind: 'evaluation',
    commands: { payload: 'evaluation' },
    restore: 'list',
    step: { word: 'evaluation' },
    nameOf: ({ block }: Evaluation, names: NameLookups) => names.element(block.id) ?? block.id,
  },
} as const satisfies { readonly [L in RecordListName]: Kind<Records[L]> }

export type RecordKind = (typeof KINDS)[RecordListName]['kind']

export const RECORD_LIST_NAMES = Object.keys(KINDS) as readonly RecordListName[]

/** The list that holds the records of a kind. A kind that comes from outside goes through `listOfKind`. */
export const RECORD_LISTS = Object.fromEntries(RECORD_LIST_NAMES.map((list) => [KINDS[list].kind, list])) as {
  readonly [K in RecordKind]: ListOf<K>
}

type ListOf<K extends RecordKind> = {
  [L in RecordListName]: (typeof KINDS)[L]['kind'] extends K ? L : never
}[RecordListName]

export function listOfKind(kind: string): RecordListName | undefined {
  return Object.hasOwn(RECORD_LISTS, kind) ? RECORD_LISTS[kind as RecordKind] : undefined
}

/** What the printed number of a record begins with; a root cause begins with "RC-" instead. */
export const LABEL_PREFIX: { readonly [K in RecordKind]?: string } = {
  decision: 'ADR-',
  transition: 'TR-',
  observation: 'OB-',
  cause: 'CA-',
  solution: 'SO-',
  experiment: 'EX-',
  principle: 'PR-',
}

/** What people call a record by its number: "ADR-0007". */
export function numberLabel(kind: RecordKind, number: number, prefix = LABEL_PREFIX[kind] ?? ''): string {
  return `${prefix}${String(number).padStart(4, '0')}`
}

/** One past the highest of a scope, so that no number is used twice. */
export function nextNumber(records: readonly { readonly number: number }[]): number {
  return records.reduce((highest, { number }) => Math.max(highest, number), 0) + 1
}

export function recordId<L extends RecordListName>(list: L, record: Records[L]): string {
  return (KINDS[list] as unknown as Kind<Records[L]>).idOf(record)
}

import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { rootsFromSolutions } from '#renderer/model/analysis/solutionResults.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { PrincipleGroup } from '#renderer/model/kinds/principle.ts'
import type { Records } from '#renderer/model/kinds/recordLists.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { SCOPE_FORMAT_VERSION } from '#shared/files/scopeFormatVersion.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import type { FolderFile, Taken } from './folderFile.ts'
import { ASSIGNMENT_LIST } from './lists/assignmentFiles.ts'
import { CHECK_MARK_LIST } from './lists/checkMarkFiles.ts'
import { CITATION_THREADS } from './lists/citationFiles.ts'
import { EVALUATION_FORM } from './lists/evaluationFiles.ts'
import { type ListForm, listIn } from './lists/listForm.ts'
import { RESPONSIBILITY_LIST, ROLE_LIST, RULE_LIST, UNIT_TYPE_LIST } from './lists/operatingFiles.ts'
import { PRINCIPLE_FORM, PRINCIPLE_GROUP_LIST } from './lists/principleFiles.ts'
import { COMMENT_THREADS } from './lists/threadFiles.ts'
import { type ThreadForm, filesOfThreads, rowsInThreads } from './lists/threadForm.ts'
import { CAUSE_FORM } from './records/causeFile.ts'
import { DECISION_FORM } from './records/decisionFile.ts'
import { EXPERIMENT_FORM } from './records/experimentFile.ts'
import { OBSERVATION_FORM } from './records/observationFile.ts'
import { PLAN_FORM } from './records/planFile.ts'
import { type RecordForm, recordFiles, recordsIn } from './records/recordForm.ts'
import { SOLUTION_FORM } from './records/solutionFile.ts'

/** The lists of a model, but for those of the model file and the boards. */
type ListedRecords = Omit<Records, 'elements' | 'relations' | 'diagrams'> & {
  principleGroups: PrincipleGroup
}

interface Family<R> {
  files(records: readonly R[]): readonly FolderFile[]
  read(files: readonly FolderFile[]): Taken<R>
  /** Whether a file may hold one record and nothing else. */
  holds?(path: string): boolean
}

/** How the records of each list lie in a folder. */
const FAMILIES: { readonly [L in keyof ListedRecords]: Family<ListedRecords[L]> } = {
  decisions: aFileEach(DECISION_FORM),
  transitions: aFileEach(PLAN_FORM),
  observations: aFileEach(OBSERVATION_FORM),
  causes: aFileEach(CAUSE_FORM),
  solutions: aFileEach(SOLUTION_FORM),
  experiments: aFileEach(EXPERIMENT_FORM),
  unitTypes: inOneFile(UNIT_TYPE_LIST),
  roles: inOneFile(ROLE_LIST),
  responsibilities: inOneFile(RESPONSIBILITY_LIST),
  operatingRules: inOneFile(RULE_LIST),
  assignments: inOneFile(ASSIGNMENT_LIST),
  checkMarks: inOneFile(CHECK_MARK_LIST),
  comments: inThreads(COMMENT_THREADS),
  principles: aFileEach(PRINCIPLE_FORM),
  citations: inThreads(CITATION_THREADS),
  evaluations: aFileEach(EVALUATION_FORM),
  principleGroups: inOneFile(PRINCIPLE_GROUP_LIST),
}
const LISTS = Object.entries(FAMILIES) as [keyof ListedRecords, Family<unknown>][]

function aFileEach<R extends { readonly id: string }>(form: RecordForm<R>): Family<R> {
  return {
    files: (records) => recordFiles(form, records),
    read: (files) => recordsIn(form, files),
    holds: form.holds,
  }
}

function inOneFile<R>(form: ListForm<R>): Family<R> {
  return {
    files: (records) => (records.length > 0 ? [{ path: form.path, text: stableJson(records) }] : []),
    read: (files) => listIn(form, files),
  }
}

function inThreads<R extends Records['comments'] | Records['citations']>(form: ThreadForm<R>): Family<R> {
  return { files: (rows) => filesOfThreads(form, rows), read: (files) => rowsInThreads(form, files) }
}

/** The list to which the record of a file belongs. */
export function listOfFile(path: string): keyof ListedRecords | undefined {
  return LISTS.find(([, { holds }]) => holds?.(path))?.[0]
}

export function recordListFiles(model: StoredModel): FolderFile[] {
  return LISTS.flatMap(([list, family]) => family.files(model[list] ?? []))
}

export interface ReadLists {
  /** Every list that holds anything. */
  readonly lists: Partial<Pick<StoredModel, keyof ListedRecords>>
  readonly taken: readonly string[]
}

/**
 * The lists that some files of a scope hold: all of them, or as many as were read.
 * The version is that of the scope's header.
 */
export function recordListsIn(files: readonly FolderFile[], version = SCOPE_FORMAT_VERSION): ReadLists {
  const read = LISTS.map(([list, family]) => ({ list, ...family.read(files) }))
  const filled = read.filter(({ records }) => records.length > 0)
  const lists = Object.fromEntries(filled.map(({ list, records }) => [list, records])) as ReadLists['lists']
  const { causes, solutions = [] } = lists
  return {
    lists: { ...lists, ...(causes && { causes: causesAsSaid(causes, solutions, version) }) },
    taken: read.flatMap(({ taken }) => taken),
  }
}

/** Causes of an earlier version did not say which of them are roots; the solutions that address them did. */
function causesAsSaid(
  causes: readonly Cause[],
  solutions: readonly Solution[],
  version: number,
): readonly Cause[] {
  if (version >= SCOPE_FORMAT_VERSION || causes.some(isRootCause)) return causes
  const model = { name: '', elements: [], relations: [], diagrams: [], causes, solutions }
  return rootsFromSolutions(model).causes ?? causes
}

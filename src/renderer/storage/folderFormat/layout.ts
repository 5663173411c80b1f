import { listOfKind } from '#renderer/model/kinds/recordLists.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { slug } from '#renderer/model/lists/ids.ts'

import { idOfFileName, isFileName } from './fileNameOf.ts'

export const SCOPE_FILE = 'scope.json'
export const MODEL_FILE = 'model.json'

export const DIAGRAMS_FOLDER = 'diagrams'
export const DOCS_FOLDER = 'docs'
export const LOGOS_FOLDER = 'logos'
export const IMAGES_FOLDER = 'images'
export const DECISIONS_FOLDER = 'decisions'
export const TRANSITIONS_FOLDER = 'transitions'
export const OBSERVATIONS_FOLDER = 'observations'

export const CAUSES_SUBFOLDER = 'causes'
export const SOLUTIONS_SUBFOLDER = 'solutions'
export const EXPERIMENTS_SUBFOLDER = 'experiments'
export const OBSERVATION_SUBFOLDERS = [CAUSES_SUBFOLDER, SOLUTIONS_SUBFOLDER, EXPERIMENTS_SUBFOLDER] as const

// The underscore keeps these apart from every scope below, whose folder cannot have one in its name.
const OPERATING_FOLDER = 'operating_model'
const ASSIGNMENTS_FOLDER = 'role_assignments'
const CHECK_MARKS_FOLDER = 'check_marks'
export const COMMENTS_FOLDER = 'comment_threads'
export const PRINCIPLES_FOLDER = 'architecture_principles'
export const CITATIONS_FOLDER = 'principle_citations'
export const EVALUATIONS_FOLDER = 'block_evaluations'

export const UNIT_TYPES_FILE = `${OPERATING_FOLDER}/unit-types.json`
export const ROLES_FILE = `${OPERATING_FOLDER}/roles.json`
export const RESPONSIBILITIES_FILE = `${OPERATING_FOLDER}/responsibilities.json`
export const RULES_FILE = `${OPERATING_FOLDER}/rules.json`
export const ASSIGNMENTS_FILE = `${ASSIGNMENTS_FOLDER}/assignments.json`
export const CHECK_MARKS_FILE = `${CHECK_MARKS_FOLDER}/marks.json`
export const PRINCIPLE_GROUPS_FILE = `${PRINCIPLES_FOLDER}/groups.json`

const OPERATING_FILES = [UNIT_TYPES_FILE, ROLES_FILE, RESPONSIBILITIES_FILE, RULES_FILE] as const
const ASSIGNMENT_FILES = [ASSIGNMENTS_FILE] as const
const CHECK_MARK_FILES = [CHECK_MARKS_FILE] as const
const PRINCIPLE_LIST_FILES = [PRINCIPLE_GROUPS_FILE] as const
export const LIST_FILES: readonly string[] = [
  ...OPERATING_FILES,
  ...ASSIGNMENT_FILES,
  ...CHECK_MARK_FILES,
  ...PRINCIPLE_LIST_FILES,
]

/** The format's own folders, which are never scopes below. */
export const SCOPE_FOLDERS: readonly string[] = [
  DIAGRAMS_FOLDER,
  DOCS_FOLDER,
  LOGOS_FOLDER,
  IMAGES_FOLDER,
  DECISIONS_FOLDER,
  TRANSITIONS_FOLDER,
  OBSERVATIONS_FOLDER,
  OPERATING_FOLDER,
  ASSIGNMENTS_FOLDER,
  CHECK_MARKS_FOLDER,
  COMMENTS_FOLDER,
  PRINCIPLES_FOLDER,
  CITATIONS_FOLDER,
  EVALUATIONS_FOLDER,
]

const RECORD_FILE = String.raw`\d{1,6}-[^/]*\.md`
const OWN_FILES = new RegExp(
  `^(?:${[
    String.raw`${DIAGRAMS_FOLDER}/[^/]+\.(?:json|drawio)`,
    String.raw`${DOCS_FOLDER}/[^/]+\.md`,
    String.raw`${LOGOS_FOLDER}/[^/]+\.(?:svg|png)`,
    `${DECISIONS_FOLDER}/(?:[^/]+/)?${RECORD_FILE}`,
    `${TRANSITIONS_FOLDER}/${RECORD_FILE}`,
    `${OBSERVATIONS_FOLDER}/(?:(?:${OBSERVATION_SUBFOLDERS.join('|')})/)?${RECORD_FILE}`,
    `${PRINCIPLES_FOLDER}/${RECORD_FILE}`,
  ].join('|')})$`,
)
const PICTURE_FILE = /\.(?:png|jpe?g|svg|webp)$/i
const LEADS_ELSEWHERE = /(?:^|\/)\.{0,2}(?:\/|$)/

/** Whether the format reads and writes a path of a scope folder. All else there is left alone. */
export function isFormatPath(path: string): boolean {
  if (LEADS_ELSEWHERE.test(path)) return false
  return (
    path === SCOPE_FILE ||
    path === MODEL_FILE ||
    OWN_FILES.test(path) ||
    LIST_FILES.includes(path) ||
    (path.startsWith(`${IMAGES_FOLDER}/`) && isBinaryPath(path)) ||
    isThreadPath(path) ||
    isCitationsPath(path) ||
    isEvaluationPath(path)
  )
}

/** Whether a file is bytes rather than text. An SVG is: its bytes tell which picture it is. */
export function isBinaryPath(path: string): boolean {
  return PICTURE_FILE.test(path)
}

/** Whether a path lies in the folder itself, not deeper. */
export function isDirectlyIn(folder: string, path: string): boolean {
  return path.startsWith(`${folder}/`) && !path.includes('/', folder.length + 1)
}

export function isPrinciplePath(path: string): boolean {
  return isDirectlyIn(PRINCIPLES_FOLDER, path) && OWN_FILES.test(path)
}

/** Where the description of an element lies; nothing where its id cannot name a file. */
export function descriptionPath(element: string): string | undefined {
  return isFileName(element) ? `${DOCS_FOLDER}/${element}.md` : undefined
}

/** The name of a numbered record's file. The front matter says the number, so that here it may be cut to fit. */
export function recordFileName({
  number,
  title,
}: {
  readonly number: number
  readonly title: string
}): string {
  const shown = Number.isInteger(number) && number >= 0 && number <= MOST_SHOWN ? number : 0
  return `${String(shown).padStart(4, '0')}-${slug(title, 'untitled').slice(0, LONGEST_SLUG)}.md`
}

const MOST_SHOWN = 999_999
const LONGEST_SLUG = 160

/** The number that begins the name of a record's file. */
export function numberInPath(path: string): number | undefined {
  const digits = /^\d+/.exec(path.slice(path.lastIndexOf('/') + 1))?.[0]
  return digits === undefined ? undefined : Number(digits)
}

export const isThreadPath = (path: string) => threadOf(path) !== undefined
export const isCitationsPath = (path: string) => citingOf(path) !== undefined
export const isEvaluationPath = (path: string) => idNamed(EVALUATIONS_FOLDER, path) !== undefined

/** The record that a file of comments is about. */
export const threadOf = (path: string) => recordNamed(COMMENTS_FOLDER, path)

/** The record whose citations a file holds. */
export const citingOf = (path: string) => recordNamed(CITATIONS_FOLDER, path)

/** What names the file of the rows about a record. */
export function referenceKey({ kind, id }: RecordReference): string {
  return `${kind}.${id}`
}

function recordNamed(folder: string, path: string): RecordReference | undefined {
  const key = idNamed(folder, path) ?? ''
  const kind = key.slice(0, Math.max(key.indexOf('.'), 0))
  const id = key.slice(kind.length + 1)
  return listOfKind(kind) && id !== '' ? { kind, id } : undefined
}

/** The id that names a file of the folder. */
function idNamed(folder: string, path: string): string | undefined {
  if (!isDirectlyIn(folder, path) || !path.endsWith('.json')) return undefined
  return idOfFileName(jsonFileName(path))
}

/** The name of a JSON file without its extension. */
export function jsonFileName(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1, -'.json'.length)
}

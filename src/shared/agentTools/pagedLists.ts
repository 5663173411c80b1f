import type { ToolName } from './toolNames.ts'

/** How the answer of a list is cut into pages. */
export interface PagedList {
  /** The rows of a page when the call names no number. */
  readonly limit: number
  readonly max: number
  /** Where in the answer the rows may stand; absent: under the first word of the tool's name, or under "some". */
  readonly rows?: readonly string[]
  /** The tool itself wants to know which fields are asked for. */
  readonly readsFields?: true
}

const PAGE = { limit: 100, max: 1000 } as const

const LONG_PAGE = { limit: 200, max: 2000 } as const
const LONGEST_PAGE = { limit: 500, max: 5000 } as const

/** Every list that is answered page by page. */
export const LISTS: ReadonlyMap<string, PagedList> = new Map<ToolName, PagedList>([
  ['activity.list', { limit: 20, max: 200, rows: ['steps'] }],
  ['aspectScales.list', PAGE],
  ['assignments.list', LONGEST_PAGE],
  ['blocks.list', PAGE],
  ['causes.list', PAGE],
  ['changes.list', { limit: 20, max: 100 }],
  ['checks.list', { ...LONG_PAGE, rows: ['some'] }],
  ['comments.list', { limit: 20, max: 200, rows: ['comments', 'thread'] }],
  ['connections.list', LONGEST_PAGE],
  ['decisions.list', PAGE],
  ['diagrams.list', PAGE],
  ['elements.list', LONG_PAGE],
  ['experiments.list', PAGE],
  ['images.list', PAGE],
  ['observations.list', PAGE],
  ['people.list', LONG_PAGE],
  ['plans.list', PAGE],
  ['principles.list', { ...PAGE, rows: ['principles', 'scopes'] }],
  ['references.list', PAGE],
  ['register.list', { ...LONG_PAGE, rows: ['some'] }],
  ['reportingLines.list', { ...PAGE, rows: ['lines'] }],
  ['responsibilities.list', PAGE],
  ['roles.list', { ...PAGE, readsFields: true }],
  ['scopes.list', LONGEST_PAGE],
  ['solutions.list', PAGE],
  ['technology.list', { ...LONG_PAGE, rows: ['some'] }],
  ['topics.list', PAGE],
  ['unitTypes.list', PAGE],
  ['views.list', { ...LONGEST_PAGE, rows: ['some'] }],
])

/** All there is to know of a page, but for what it shows. */
interface PageRow {
  /** A view; a page on a scope's home or over it; one inside an open scope; or one around whatever is shown. */
  readonly on: 'view' | 'home' | 'scope' | 'frame'
  readonly tabs?: readonly string[]
  /** The fields that can take the focus as it opens. */
  readonly fields?: readonly string[]
  /** It is shown as a tab of that page. */
  readonly shownOn?: { readonly page: string; readonly tab: string }
  /** It cannot be shown without saying of what. */
  readonly needsId?: true
  /** The page that then opens in its place; without one the scope as it was last looked at. */
  readonly withoutId?: string
  /** An address may name the record picked on it by `select`. */
  readonly picksBySelect?: true
  /** Going from record to record on it is not a step that Back takes again. */
  readonly oneStep?: true
  /** An address may open it being written. */
  readonly edits?: true
  /** Its colouring and its day are the reader's own. */
  readonly read?: true
  /** It keeps how a person looks at its list. */
  readonly lists?: true
  /** A person needs it for a moment while a scope is open, which stays open under it. */
  readonly overScope?: true
  /** People work on it, and may want to come back. */
  readonly workedOn?: true
}

/** The stages of an analysis, each a tab of its own. */
export const OBSERVATION_STAGES = ['register', 'analysis', 'solutions', 'results'] as const

/** Every page of the app itself, in the order in which agents are told of them. */
const PAGES = {
  home: { on: 'home' },
  board: { on: 'view', workedOn: true },
  sheet: { on: 'view', workedOn: true, read: true, tabs: ['names', 'overview', 'poster', 'design'] },
  map: { on: 'view', workedOn: true, read: true },
  technology: { on: 'view', workedOn: true, tabs: ['chain', 'matrix'] },
  drawing: { on: 'view', workedOn: true, edits: true },
  chart: { on: 'view', workedOn: true },
  conway: { on: 'view', workedOn: true, tabs: ['grid', 'lines'] },
  decisions: { on: 'scope', workedOn: true, oneStep: true, tabs: ['all', 'here', 'above'] },
  observations: {
    on: 'scope',
    workedOn: true,
    oneStep: true,
    tabs: [...OBSERVATION_STAGES, 'analysis-list', 'analysis-map', 'solutions-list', 'solutions-map'],
  },
  roadmap: { on: 'scope', workedOn: true, picksBySelect: true, tabs: ['plans', 'findings'] },
  plan: {
    on: 'scope',
    workedOn: true,
    needsId: true,
    withoutId: 'roadmap',
    tabs: [
      'changes',
      'interfaces',
      'units',
      'milestones',
      'restsOn',
      'document',
      'boards',
      'principles',
      'history',
      'comments',
    ],
  },
  element: { on: 'scope', needsId: true },
  document: { on: 'scope', workedOn: true, needsId: true, withoutId: 'documentation', edits: true },
  documentation: { on: 'scope', workedOn: true },
  platform: { on: 'scope', workedOn: true, needsId: true },
  service: { on: 'scope', workedOn: true, needsId: true },
  register: {
    on: 'home',
    workedOn: true,
    overScope: true,
    oneStep: true,
    lists: true,
    picksBySelect: true,
    tabs: ['applications', 'services', 'platforms'],
  },
  technologyRegister: {
    on: 'home',
    overScope: true,
    lists: true,
    picksBySelect: true,
    tabs: ['services', 'platforms'],
    shownOn: { page: 'register', tab: 'services' },
  },
  people: {
    on: 'home',
    workedOn: true,
    overScope: true,
    picksBySelect: true,
    tabs: ['people', 'review', 'privacy'],
  },
  operating: {
    on: 'scope',
    workedOn: true,
    tabs: ['structure', 'roles', 'responsibilities', 'exceptions', 'libraries'],
  },
  checks: {
    on: 'home',
    workedOn: true,
    overScope: true,
    oneStep: true,
    lists: true,
    tabs: ['found', 'accepted'],
  },
  principles: { on: 'scope', workedOn: true, tabs: ['principles', 'topics', 'blocks'] },
  topics: { on: 'home', workedOn: true, lists: true },
  blocks: {
    on: 'home',
    workedOn: true,
    edits: true,
    lists: true,
    tabs: ['about', 'requirements', 'options', 'used'],
  },
  work: { on: 'frame' },
  activity: { on: 'frame' },
  settings: {
    on: 'home',
    tabs: ['general', 'links', 'exports', 'landscapes'],
    fields: ['name', 'filedUnder', 'type', 'description'],
  },
  preferences: { on: 'frame' },
  agents: { on: 'home', tabs: ['changes', 'connect'] },
  history: { on: 'frame', oneStep: true },
} as const satisfies Readonly<Record<string, PageRow>>

/** A page that shows a view; its id is the view's. */
export type ViewPage = {
  [Page in keyof typeof PAGES]: (typeof PAGES)[Page]['on'] extends 'view' ? Page : never
}[keyof typeof PAGES]

/** A page without a view on which people work, and to which they may want to come back. */
export type WorkedPage = {
  [Page in keyof typeof PAGES]: (typeof PAGES)[Page] extends { on: 'view' }
    ? never
    : (typeof PAGES)[Page] extends { workedOn: true }
      ? Page
      : never
}[keyof typeof PAGES]

/** A map, since page names also come from addresses. The pages of sources join it. */
const rows = new Map<string, PageRow>(Object.entries(PAGES))

/** The app's own pages, then those that sources brought. */
export const pagesKnown = (): readonly string[] => [...rows.keys()]

/** Makes a source's page a place, on a home or over it. A name that is taken stays what it was. */
export function registerSourcePage(page: string, tabs: readonly string[] = []): void {
  if (!rows.has(page)) rows.set(page, { on: 'home', tabs })
}

/** What is known of a page; of no page, or one that this version does not know, nothing. */
export function pageRow(page: unknown): Partial<PageRow> {
  return (typeof page === 'string' && rows.get(page)) || NO_PAGE
}

const NO_PAGE: Partial<PageRow> = {}

export function isPage(name: unknown): name is string {
  return typeof name === 'string' && rows.has(name)
}

export function isViewPageName(page: unknown): page is ViewPage {
  return pageRow(page).on === 'view'
}

export function isPageTab(page: unknown, tab: unknown): tab is string {
  return typeof tab === 'string' && (pageRow(page).tabs ?? []).includes(tab)
}

/** The tabs, or the fields, of all pages together. */
export function wordsOnPages(kind: 'fields' | 'tabs'): readonly string[] {
  return [...new Set([...rows.values()].flatMap((row) => row[kind] ?? []))]
}

const PAGE_OF_KIND = {
  layer7: 'board',
  container: 'board',
  sheet: 'sheet',
  map: 'map',
  technology: 'technology',
  drawing: 'drawing',
  chart: 'chart',
  conway: 'conway',
} as const satisfies Readonly<Record<string, ViewPage>>

export type ViewKind = keyof typeof PAGE_OF_KIND

export function isViewKind(kind: string): kind is ViewKind {
  return Object.hasOwn(PAGE_OF_KIND, kind)
}

/** A view of a kind that this version does not know is shown as a board. */
export function diagramKind(kind: string): ViewKind {
  return isViewKind(kind) ? kind : 'layer7'
}

export function viewPage(kind: ViewKind): ViewPage {
  return PAGE_OF_KIND[kind]
}

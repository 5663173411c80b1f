export const VIEW_PAGES = ['board', 'sheet', 'map', 'technology', 'drawing', 'chart', 'conway'] as const

/** A page that shows a view; its id is the view's. */
export type ViewPage = (typeof VIEW_PAGES)[number]

/** Every page of the app itself, in the order in which agents are told of them. */
export const PAGES = [
  'home',
  ...VIEW_PAGES,
  'decisions',
  'observations',
  'roadmap',
  'plan',
  'element',
  'document',
  'documentation',
  'platform',
  'service',
  'register',
  'technologyRegister',
  'people',
  'operating',
  'checks',
  'principles',
  'topics',
  'blocks',
  'work',
  'activity',
  'settings',
  'preferences',
  'agents',
  'history',
] as const

/** They open in the frame, around whatever is shown. */
export const FRAME_PAGES: readonly string[] = ['work', 'activity', 'preferences', 'history']

/** Pages that cannot be shown without saying of what. */
export const NEEDS_ID: readonly string[] = ['plan', 'element', 'document', 'platform', 'service']

/** Going from record to record on one of these is not a step that Back takes again. */
export const RECORD_PAGES: readonly string[] = ['decisions', 'observations', 'register', 'checks']

/** Pages that an address may open being written. */
export const EDIT_PAGES: readonly string[] = ['drawing', 'document', 'blocks']

/** Pages whose colouring is the reader's own. */
export const READINGS: readonly string[] = ['sheet', 'map']

/** Pages that keep how a person looks at their list. */
export const LIST_PAGES: readonly string[] = ['register', 'technologyRegister', 'checks', 'blocks', 'topics']

/** The stages of an analysis, each a tab of its own. */
export const OBSERVATION_STAGES = ['register', 'analysis', 'solutions', 'results'] as const

const known: string[] = [...PAGES]
const homePages = [
  'home',
  'register',
  'technologyRegister',
  'people',
  'checks',
  'topics',
  'blocks',
  'settings',
  'agents',
]
const pageTabs = new Map<string, readonly string[]>([
  ['sheet', ['names', 'overview', 'poster', 'design']],
  ['technology', ['chain', 'matrix']],
  ['conway', ['grid', 'lines']],
  ['decisions', ['all', 'here', 'above']],
  [
    'observations',
    [...OBSERVATION_STAGES, 'analysis-list', 'analysis-map', 'solutions-list', 'solutions-map'],
  ],
  ['roadmap', ['plans', 'findings']],
  [
    'plan',
    [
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
  ],
  ['register', ['applications', 'services', 'platforms']],
  ['technologyRegister', ['services', 'platforms']],
  ['people', ['people', 'review', 'privacy']],
  ['operating', ['structure', 'roles', 'responsibilities', 'exceptions', 'libraries']],
  ['checks', ['found', 'accepted']],
  ['principles', ['principles', 'topics', 'blocks']],
  ['blocks', ['about', 'requirements', 'options', 'used']],
  ['settings', ['general', 'links', 'exports', 'landscapes']],
  ['agents', ['changes', 'connect']],
])

/** The app's own pages, then those that sources brought. */
export const pagesKnown: readonly string[] = known

/** They show on a scope's home or over it, never inside an open scope. Pages of a source are among them. */
export const HOME_PAGES: readonly string[] = homePages

/** A map, since page names also come from addresses. */
export const PAGE_TABS: ReadonlyMap<string, readonly string[]> = pageTabs

/** The fields that a page can give the focus to as it opens. */
export const PAGE_FIELDS: ReadonlyMap<string, readonly string[]> = new Map([
  ['settings', ['name', 'filedUnder', 'type', 'description']],
])

/** Makes a source's page a place. A name that is taken stays what it was. */
export function registerSourcePage(page: string, tabs: readonly string[] = []): void {
  if (isPage(page)) return
  known.push(page)
  homePages.push(page)
  if (tabs.length > 0) pageTabs.set(page, tabs)
}

export function isPage(name: unknown): name is string {
  return known.some((page) => page === name)
}

export function isViewPageName(page: unknown): page is ViewPage {
  return VIEW_PAGES.some((name) => name === page)
}

export function isHomePage(page: unknown): boolean {
  return homePages.some((name) => name === page)
}

export function isFramePage(page: unknown): boolean {
  return FRAME_PAGES.some((name) => name === page)
}

export function isEditPage(page: unknown): boolean {
  return EDIT_PAGES.some((name) => name === page)
}

export function isPageTab(page: unknown, tab: unknown): tab is string {
  return typeof page === 'string' && (pageTabs.get(page) ?? []).some((name) => name === tab)
}

export function anyPageHasTab(tab: unknown): tab is string {
  return [...pageTabs.keys()].some((page) => isPageTab(page, tab))
}

export function isPageField(page: unknown, field: unknown): field is string {
  return typeof page === 'string' && (PAGE_FIELDS.get(page) ?? []).some((name) => name === field)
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

/** A place that the bars, the tree and the search lead to. */
export interface PlaceEntry {
  readonly page: string
  /** A text key. */
  readonly label: string
  /** Further pages on which the person is at this place. */
  readonly also?: readonly string[]
  /** The places inside it, in the order in which the tree lists them. */
  readonly within?: readonly { readonly label: string; readonly page: string; readonly tab?: string }[]
}

/** The places of each scope, in the order of their tabs; the last folds first. */
export const SCOPE_PLACES: readonly PlaceEntry[] = [
  { page: 'documentation', label: 'common.documentation', also: ['document'] },
  { page: 'decisions', label: 'common.decisions' },
  { page: 'observations', label: 'common.observations' },
  { page: 'roadmap', label: 'common.roadmap', also: ['plan'] },
]

/** The places of the organisation as a whole. */
export const ORGANISATION_PLACES: readonly PlaceEntry[] = [
  {
    page: 'register',
    label: 'frame.applications',
    also: ['technologyRegister', 'platform', 'service'],
    within: [
      { label: 'frame.services', page: 'register', tab: 'services' },
      { label: 'frame.platforms', page: 'register', tab: 'platforms' },
    ],
  },
  { page: 'people', label: 'frame.people' },
  { page: 'operating', label: 'frame.operatingModel' },
  {
    page: 'principles',
    label: 'frame.principles',
    also: ['topics', 'blocks'],
    within: [
      { label: 'frame.topics', page: 'topics' },
      { label: 'frame.buildingBlocks', page: 'blocks' },
    ],
  },
  { page: 'checks', label: 'frame.checks' },
]

/** What the menu of places offers last. */
export const MORE_PLACES: readonly PlaceEntry[] = [
  { page: 'settings', label: 'settings.title' },
  { page: 'history', label: 'history.title' },
]

/** Places that only a search leads to; a page named here has this word, and not that of the place around it. */
export const FOUND_PLACES: readonly PlaceEntry[] = [
  { page: 'topics', label: 'frame.topics' },
  { page: 'blocks', label: 'frame.buildingBlocks' },
  { page: 'agents', label: 'frame.agents' },
]

/** The text key of what each page is called; the frame's own pages bear the word of their heading. */
export const PAGE_WORDS: ReadonlyMap<string, string> = new Map([
  ...[...SCOPE_PLACES, ...ORGANISATION_PLACES, ...MORE_PLACES, ...FOUND_PLACES].flatMap(
    ({ page, also = [], label }) => [page, ...also].map((each) => [each, label] as const),
  ),
  ['activity', 'shell.activity'],
  ['preferences', 'prefs.title'],
  ['work', 'frame.yourWork'],
])

/** The section of the help for each screen; "page:tab" is that of one tab. */
const SCREEN_HELP: Readonly<Record<string, string>> = {
  activity: 'frame.activity',
  agents: 'agent',
  blocks: 'blocks.read',
  board: 'board',
  chart: 'chart',
  checks: 'checks.open',
  'checks:accepted': 'checks.accepted',
  conway: 'conway.verdict',
  'conway:lines': 'conway.lines',
  decisions: 'decisions',
  document: 'record.open',
  documentation: 'record.open',
  drawing: 'drawing',
  element: 'record.open',
  feedback: 'feedback.open',
  history: 'file.history',
  home: 'home.read',
  learn: 'learn.page',
  map: 'map.open',
  observations: 'observations',
  'observations:analysis': 'obs-ask-why',
  'observations:analysis-list': 'obs-ask-why',
  'observations:analysis-map': 'obs-map',
  'observations:results': 'obs-results',
  'observations:solutions': 'sol-propose',
  'observations:solutions-list': 'sol-propose',
  'observations:solutions-map': 'sol-map',
  operating: 'operating',
  'operating:exceptions': 'operating.exceptions',
  'operating:libraries': 'operating.libraries',
  'operating:responsibilities': 'operating.raciTree',
  'operating:roles': 'operating.rolesList',
  'operating:structure': 'operating.structure',
  people: 'people',
  'people:privacy': 'people.privacy',
  'people:review': 'people.review',
  plan: 'plan.open',
  platform: 'technology.platformReport',
  preferences: 'prefs.page',
  principles: 'principles.read',
  'principles:blocks': 'blocks.read',
  'principles:topics': 'topics.read',
  register: 'register.open',
  'register:platforms': 'register.tabs',
  'register:services': 'register.tabs',
  roadmap: 'roadmap',
  'roadmap:findings': 'roadmap.findings',
  service: 'technology.serviceReport',
  settings: 'scope.settings',
  settle: 'work',
  sheet: 'sheet',
  'sheet:design': 'poster.design',
  'sheet:poster': 'poster',
  technology: 'technology',
  'technology:matrix': 'technology.matrix',
  technologyRegister: 'register.tabs',
  topics: 'topics.read',
  work: 'work',
}

/**
 * Also the answer for a page that the table does not hold, so that help has a section to open from
 * any screen.
 */
const HOME_HELP = 'home.read'

/**
 * This topic and the next are not in the table, and `helpForScreen` does not return them; a caller
 * has to name them itself.
 */
export const FIRST_RUN_HELP = 'start'
export const SHORTCUTS_HELP = 'frame.shortcutsSheet'

/**
 * Goes from the narrowest topic to the widest: the tab, then its page, then the home. `checks`
 * with the tab `accepted` gives `checks.accepted`; with a tab that has no entry it gives
 * `checks.open`.
 */
export function helpForScreen(page: string | undefined, tab?: string): string {
  if (page === undefined) return HOME_HELP
  // Asks for own keys only, since a page named like something every object inherits, such as
  // `toString`, would otherwise return a function.
  const topic = (screen: string) => (Object.hasOwn(SCREEN_HELP, screen) ? SCREEN_HELP[screen] : undefined)
  // Without a tab the first key reads `checks:undefined`. No entry has such a key, so the page's
  // own topic is taken.
  return topic(`${page}:${tab}`) ?? topic(page) ?? HOME_HELP
}

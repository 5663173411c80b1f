import { type ViewPage, isViewKind, isViewPageName, viewPage } from './pages.ts'

/**
 * Where the screen is: a scope, a page in it, and what a person would want back after a reload,
 * from a link or through Back. A field that says nothing is absent, never an empty text.
 */
export interface Place {
  /** The path of the scope; empty is the organisation. */
  readonly scope: string
  /** Absent is the scope's own default: its active view, or its home when it has none. */
  readonly page?: string
  readonly id?: string
  readonly tab?: string
  /** What the page looks at within its tab, in words of its own. */
  readonly look?: string
  /** Asked once as the place opens, and no part of where the screen is. */
  readonly select?: string
  /** Asked once, like `select`: the field that takes the focus. */
  readonly field?: string
  /** Asked once, and never by an address: a relation to show at the element that is selected. */
  readonly line?: string
  /** Asked once, and never by an address: a comment to bring into view. */
  readonly comment?: string
  readonly panel?: FramePanel
  readonly colour?: string
  /** How a list is looked at, as `writeListView` writes it. */
  readonly list?: string
  /** The finding being walked, as `writeFinding` writes it. */
  readonly finding?: string
  /** The day a view is looked at, in this window only: a calendar day, or "today". */
  readonly day?: string
  readonly group?: string
  readonly pair?: string
  readonly focus?: string
  readonly lines?: ChartLines
  readonly edit?: true
}

const FRAME_PANELS = ['work', 'activity', 'settle', 'source'] as const
export type FramePanel = (typeof FRAME_PANELS)[number]

/** Which lines an organisation chart draws beside its tree. */
export const CHART_LINES = ['off', 'person', 'dotted', 'exceptions'] as const
export type ChartLines = (typeof CHART_LINES)[number]

export function isFramePanel(text: unknown): text is FramePanel {
  return FRAME_PANELS.some((panel) => panel === text)
}

export function isChartLines(text: unknown): text is ChartLines {
  return CHART_LINES.some((lines) => lines === text)
}

export function isLookDay(text: unknown): text is string {
  if (text === 'today') return true
  if (typeof text !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(text)) return false
  const moment = new Date(`${text}T00:00:00Z`)
  return !Number.isNaN(moment.getTime()) && moment.toISOString().startsWith(text)
}

const WHERE = [
  'scope',
  'page',
  'id',
  'tab',
  'look',
  'panel',
  'colour',
  'list',
  'finding',
  'day',
  'group',
  'pair',
  'focus',
  'lines',
  'edit',
] as const satisfies readonly (keyof Place)[]

/** Whether two places are one; what is asked once as a place opens does not tell them apart. */
export function samePlace(one: Place | undefined, other: Place | undefined): boolean {
  if (!one || !other) return one === other
  return WHERE.every((field) => one[field] === other[field])
}

/** The page that stands over a view or a home; nothing while one of these is the place itself. */
export function pageOver({ page }: Place): string | undefined {
  return page === 'home' || isViewPageName(page) ? undefined : page
}

/** The view that a page of views shows: the one asked for, else the one last open of its kind, else the first. */
export function viewFor(
  page: string,
  id: string | undefined,
  views: readonly { readonly id: string; readonly kind: string }[],
  onTab?: string,
): string | undefined {
  if (!isViewPageName(page)) return undefined
  if (id) return id
  const shown = views.filter(({ kind }) => isShownOn(page, kind))
  return (shown.find((view) => view.id === onTab) ?? shown[0])?.id
}

function isShownOn(page: ViewPage, kind: string): boolean {
  return isViewKind(kind) && viewPage(kind) === page
}

/** One instance of a check, and the home scope that keeps it. */
export interface WalkedFinding {
  readonly check: string
  readonly home: string
  readonly id: string
}

export function writeFinding({ check, home, id }: WalkedFinding): string {
  return `${check} ${home} ${id}`
}

/** The id is all that follows the second space, since it may hold spaces itself. */
export function readFinding(text: string): WalkedFinding | undefined {
  const [check, home, ...id] = text.split(' ')
  if (check === undefined || home === undefined || id.length === 0) return undefined
  return { check, home, id: id.join(' ') }
}

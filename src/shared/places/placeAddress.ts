import { decoded } from '../decoded.ts'
import { given } from '../given.ts'
import { isPage, isPageTab, isViewPageName, pageRow, wordsOnPages } from './pages.ts'
import { isChartLines, isFramePanel, isLookDay, type Place } from './place.ts'

/** Ends the scope in an address; a scope or an id of that name is written encoded. */
const SCOPE_END = '-'
const PLACE_PATH_PREFIX = '/'
/** Places of earlier versions were one query behind this word. */
const OLD_PLACE_PREFIX = 'place?'

/** Under this key an entry of the window's history keeps its place. */
export const PLACE_STATE_KEY = 'tolmar.place'

/** Every filter of a list is a key of its own, begun so. */
export const FILTER_PREFIX = 'f.'
const LIST_KEYS: readonly string[] = ['q', 'group', 'sort', 'cols']

const QUERY_KEYS = [
  'tab',
  'look',
  'select',
  'field',
  'panel',
  'colour',
  'finding',
  'day',
  'group',
  'pair',
  'focus',
  'lines',
] as const satisfies readonly (keyof Place)[]

/** The fragment that stands for a place, from its "#" on. */
export function writePlace(place: Place): string {
  const { scope, page, id, edit, list } = place
  const path = [...segmentsOf(scope).map(segment), SCOPE_END]
  if (page) path.push(segment(page), ...(id ? [segment(id)] : []))

  const query = new URLSearchParams()
  if (id && !page) query.set('id', id)
  for (const key of QUERY_KEYS) {
    const value = place[key]
    if (value) query.set(key, value)
  }
  const rest = [query.toString(), edit ? 'edit' : '', list ?? ''].filter(Boolean).join('&')
  return `#${PLACE_PATH_PREFIX}${path.join('/')}${rest && `?${rest}`}`
}

const segmentsOf = (scope: string) => (scope === '' ? [] : scope.split('/'))

function segment(text: string): string {
  // Half a character pair, as a broken file may hold, cannot be encoded.
  return text === SCOPE_END ? '%2D' : encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\uFFFD'))
}

/** Takes the fragment as the window gives it; nothing for one that is no place. */
export function readPlace(fragment: string): Place | undefined {
  const text = withoutHash(fragment)
  if (text.startsWith(PLACE_PATH_PREFIX)) return readPath(text.slice(PLACE_PATH_PREFIX.length))
  return oldPlaceForm(fragment) ? readQueryForm(text.slice(OLD_PLACE_PREFIX.length)) : undefined
}

export function oldPlaceForm(fragment: string): boolean {
  return withoutHash(fragment).startsWith(OLD_PLACE_PREFIX)
}

/** Whether a fragment was meant as a place and reads as none. Fragments of another use are no business of ours. */
export function unknownPlace(fragment: string): boolean {
  const isMeant = oldPlaceForm(fragment) || withoutHash(fragment).startsWith(PLACE_PATH_PREFIX)
  return isMeant && !readPlace(fragment)
}

const withoutHash = (fragment: string) => fragment.replace(/^#/, '')

/** Reads what follows "#/". */
function readPath(text: string): Place | undefined {
  const mark = text.indexOf('?')
  const written = (mark < 0 ? text : text.slice(0, mark)).split('/')
  const end = written.indexOf(SCOPE_END)
  const path = written.map(decoded)
  if (end < 0 || path.includes(undefined)) return undefined

  const scope = path.slice(0, end)
  const [page, id, ...more] = path.slice(end + 1)
  // An encoded slash would name another scope than the address shows.
  if (more.length > 0 || scope.some((name) => !name || name.includes('/'))) return undefined
  if (page !== undefined && !isPage(page)) return undefined

  const asked = [...new URLSearchParams(mark < 0 ? '' : text.slice(mark + 1))]
  const query = new URLSearchParams(asked.filter(([key]) => !isListKey(page, key)))
  const list = new URLSearchParams(asked.filter(([key]) => isListKey(page, key))).toString()
  if (!saysEachOnce(query) || (page && query.has('id'))) return undefined

  const place = placeFrom({ ...fieldsOf(query), scope: scope.join('/'), page, id: id || query.get('id') })
  return (
    place && { ...place, ...given({ list: list || undefined, finding: query.get('finding') || undefined }) }
  )
}

/** On a page of another kind "group" is a key of the place itself. */
function isListKey(page: string | undefined, key: string): boolean {
  if (!page || !pageRow(page).lists) return false
  return LIST_KEYS.includes(key) || key.startsWith(FILTER_PREFIX)
}

/** Reads an address of earlier versions, which told neither a list nor a finding. */
function readQueryForm(text: string): Place | undefined {
  const query = new URLSearchParams(text)
  const scope = query.get('scope')
  if (scope === null || segmentsOf(scope).includes('') || !saysEachOnce(query)) return undefined
  return placeFrom({ ...fieldsOf(query), scope })
}

/** A place told twice is told by none; a key of a later version is passed over. */
function saysEachOnce(query: URLSearchParams): boolean {
  return new Set(query.keys()).size === query.size
}

type Fields = Readonly<Record<string, string | null | undefined>>

const fieldsOf = (query: URLSearchParams): Fields => Object.fromEntries(query)

/** Builds a place of texts that may say anything; nothing when they contradict what its page can show. */
function placeFrom(fields: Fields & { readonly scope: string }): Place | undefined {
  const text = (key: string) => (Object.hasOwn(fields, key) && fields[key]) || undefined
  const page = text('page')
  const tab = text('tab')
  const panel = text('panel')
  const day = text('day')
  const focus = text('focus')
  const lines = text('lines')
  const field = text('field')
  const isChart = page === 'chart'

  if (page && !isPage(page)) return undefined
  if ((focus || lines) && !isChart) return undefined
  if (lines !== undefined && !isChartLines(lines)) return undefined
  if (tab && !(page ? isPageTab(page, tab) : wordsOnPages('tabs').includes(tab))) return undefined
  if (panel !== undefined && !isFramePanel(panel)) return undefined
  if (day && !(isLookDay(day) && isViewPageName(page))) return undefined

  return {
    scope: fields.scope,
    ...given({
      page,
      id: text('id'),
      tab,
      look: text('look'),
      select: text('select'),
      field: field && pageRow(page).fields?.includes(field) ? field : undefined,
      panel,
      colour: page && pageRow(page).read ? text('colour') : undefined,
      day,
      group: text('group'),
      pair: text('pair'),
      focus,
      lines,
      edit: Object.hasOwn(fields, 'edit') && pageRow(page).edits ? (true as const) : undefined,
    }),
  }
}

/** The place that an entry of the window's history keeps. What was asked only once is not read back. */
export function placeInState(state: unknown): Place | undefined {
  const kept = fieldIn(state, PLACE_STATE_KEY)
  const scope = fieldIn(kept, 'scope')
  const page = fieldIn(kept, 'page')
  const id = fieldIn(kept, 'id')
  const tab = fieldIn(kept, 'tab')
  if (typeof scope !== 'string') return undefined
  if (page !== undefined && !isPage(page)) return undefined
  if (id !== undefined && typeof id !== 'string') return undefined
  if (tab !== undefined && !isPageTab(page, tab)) return undefined

  const text = (key: keyof Place) => {
    const value = fieldIn(kept, key)
    return typeof value === 'string' && value !== '' ? value : undefined
  }
  const panel = text('panel')
  const day = text('day')
  const lines = text('lines')
  const isChart = page === 'chart'
  return {
    scope,
    ...given({
      page,
      id: id || undefined,
      tab,
      look: text('look'),
      panel: isFramePanel(panel) ? panel : undefined,
      colour: text('colour'),
      list: text('list'),
      finding: text('finding'),
      day: isLookDay(day) && isViewPageName(page) ? day : undefined,
      group: text('group'),
      pair: text('pair'),
      focus: isChart ? text('focus') : undefined,
      lines: isChart && isChartLines(lines) ? lines : undefined,
      edit: fieldIn(kept, 'edit') === true && pageRow(page).edits ? (true as const) : undefined,
    }),
  }
}

function fieldIn(record: unknown, field: string): unknown {
  if (typeof record !== 'object' || record === null || !Object.hasOwn(record, field)) return undefined
  return (record as Record<string, unknown>)[field]
}

import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { given } from '#shared/given.ts'
import { diagramKind, viewPage } from '#shared/places/pages.ts'
import type { ChartLines, FramePanel, Place } from '#shared/places/place.ts'

/** What the screen shows. The history, share links and agents read it, and its place is made from it. */
export interface Screen {
  readonly open?: ScopeShown
  /** Beside an open scope: the organisation, one of whose pages stands over the scope. */
  readonly home?: { readonly path: string; readonly name: string }
  readonly page?: ScreenPage
  readonly panel?: FramePanel
  readonly list?: string
  readonly finding?: string
}

export interface ScopeShown {
  readonly path: string
  readonly name: string
  readonly view?: ScreenView
  /** The scope has no views at all. */
  readonly noView?: true
}

export interface ScreenPage {
  readonly page: string
  readonly id?: string
  readonly tab?: string
  readonly look?: string
}

export interface ScreenView {
  readonly id: string
  readonly name: string
  readonly kind: string
  /** A drawing that is open in its editor. */
  readonly editing?: true
  readonly tab?: string
  readonly colour?: string
  readonly day?: string
  readonly group?: string
  readonly pair?: string
  readonly focus?: string
  readonly lines?: ChartLines
}

/** What the open scope's session tells of its screen. */
export interface ScreenSession {
  current(): Model
  activeDiagramId(): string
  page(): ScreenPage | undefined
  editingDrawing(): string | undefined
}

interface HomeNow {
  readonly home: string
  readonly homeName?: string | undefined
  readonly organisationName: string
  /** The page that stands on the home, or over the open scope. */
  readonly orgPage?: string | undefined
  readonly orgRecord?: string | undefined
}

export function screenOf(
  session: ScreenSession | undefined,
  project: Pick<ScopeSnapshot, 'model' | 'path'> | undefined,
  at: HomeNow,
): Screen {
  if (!project) return homeScreen(at)
  if (!session) return { open: { path: project.path, name: project.model.name } }

  const open = openScope(project.path, session)
  if (at.orgPage) {
    return { open, home: { path: '', name: at.organisationName }, page: { page: at.orgPage } }
  }
  return given({ open, page: session.page() })
}

function openScope(path: string, session: ScreenSession): ScopeShown {
  const { name, diagrams } = session.current()
  const active = diagrams.get(session.activeDiagramId())
  const view = active && {
    id: active.id,
    name: active.name,
    kind: active.kind,
    ...(session.editingDrawing() === active.id && { editing: true as const }),
  }
  return given({ path, name, view, noView: diagrams.size === 0 ? (true as const) : undefined })
}

function homeScreen({ home, homeName, organisationName, orgPage, orgRecord }: HomeNow): Screen {
  const name = home === '' ? organisationName : homeName || (home.split('/').at(-1) ?? home)
  const id = orgPage === 'blocks' ? orgRecord : undefined
  return given({ home: { path: home, name }, page: orgPage ? given({ page: orgPage, id }) : undefined })
}

/** The path of the scope that the screen is in. */
export function scopeOf({ open, home }: Screen): string | undefined {
  return open && !home ? open.path : home?.path
}

/** Where the screen is; nothing while it is still on its way to a place. */
export function placeOf(screen: Screen): Place | undefined {
  const { open, home, page, panel } = screen
  const beside = given({ panel, list: screen.list, finding: screen.finding })

  if (open) {
    if (page) return { scope: (home ?? open).path, ...page, ...beside }
    if (open.view) return { scope: open.path, ...placeOfView(open.view), ...beside }
    return open.noView && { scope: open.path, ...beside }
  }
  if (!home) return undefined
  if (!page && (panel === 'work' || panel === 'activity')) return { scope: home.path, page: panel }
  return { scope: home.path, page: 'home', ...page, ...beside }
}

function placeOfView({ name: _name, kind, editing, ...view }: ScreenView): Omit<Place, 'scope'> {
  return { page: viewPage(diagramKind(kind)), ...view, ...(editing && { edit: true }) }
}

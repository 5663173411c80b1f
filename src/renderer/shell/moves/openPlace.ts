import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { diagramKind, isViewPageName, pageRow, viewPage } from '#shared/places/pages.ts'
import { type Place, viewFor } from '#shared/places/place.ts'

import { type FramePages, isUnderFramePage, leaveFramePages, openInFrame } from '../frame/framePages.ts'
import { throughGuard } from '../frame/throughGuard.ts'
import type { OpenSession } from '../parts/moves.ts'
import type { ShellNavigation } from '../parts/navigation.ts'
import { arrived } from '../places/arrival.ts'
import { initialPageFor } from '../places/scopePage.ts'
import type { Screen } from '../places/screenOf.ts'
import { askToEdit } from '../requests/editRequests.ts'
import { holdInFrame, listPageOf } from './holdInFrame.ts'
import type { AskPage } from './orgPageRequest.ts'
import { viewsOf } from './providerMove.ts'

/** All that a move works with, as it stands at this moment: a question to the person may take its time. */
export interface MovesNow extends FramePages {
  /** Unguarded: whether the person may leave was asked before. */
  readonly nav: Pick<ShellNavigation, 'goHome' | 'home' | 'openScopeAt' | 'project'>
  readonly session: OpenSession | undefined
  readonly askPage: AskPage
  readonly leaveOver: () => void
  /** What was last looked at. */
  readonly lastScreen: Screen | undefined
  /** The screen without what the frame lays over it. */
  readonly bareScreen: () => Screen
  readonly treeChanged: () => void
}

interface Ends {
  /** The move changed nothing. */
  readonly nothing?: (() => void) | undefined
  /** Called when the person chooses to stay with their work. */
  readonly stay?: (() => void) | undefined
}

/** The one road of every move, whoever asks for it. */
export function openPlace(now: () => MovesNow, to: Place, { nothing, stay }: Ends = {}): void {
  const { frame, bareScreen } = now()
  if (pageRow(to.page).on === 'frame') return openFramePage(now, to, stay)
  if (isUnderFramePage(to, bareScreen(), frame)) return leaveFramePages(to, now())

  const go = () => {
    leaveFramePages(to, now())
    const { page, id, edit } = to
    if (page && id && edit && pageRow(page).edits && page !== 'drawing') askToEdit(page, id)
    moveTo(now(), to, nothing)
  }
  throughGuard(frame, to, go, stay)
}

/** It stands over whatever is shown in its scope, which stays as it is. */
function openFramePage(now: () => MovesNow, to: Place, stay: (() => void) | undefined): void {
  const { frame, nav } = now()
  const open = () => {
    leaveFramePages(to, now())
    openInFrame(to.page ?? '', now())
  }
  if (to.scope === (nav.project?.path ?? nav.home)) return open()

  const go = () => {
    now().nav.goHome(to.scope)
    open()
  }
  throughGuard(frame, { scope: to.scope, page: 'home' }, go, stay)
}

function moveTo(now: MovesNow, to: Place, nothing: (() => void) | undefined): void {
  holdInFrame(now.frame, to)
  if (pageRow(to.page).on === 'home') return showHomePage(now, to)

  now.leaveOver()
  const { nav, session, lastScreen } = now
  if (session && nav.project?.path === to.scope) return showInScope(now, session, to)
  nav.openScopeAt(to.scope, initialPageFor(to), {
    home(path) {
      if (lastScreen && arrived(lastScreen, { page: 'home' }, path)) nothing?.()
      nav.goHome(path)
    },
    ...(nothing && { nothing }),
  })
}

/** Pages of the organisation that a person needs for a moment while a scope is open. */
const OVER_THE_SCOPE: readonly string[] = ['register', 'technologyRegister', 'people', 'checks']

function showHomePage({ nav, session, askPage, treeChanged }: MovesNow, to: Place): void {
  const { id, select, field, page = 'home' } = to
  const picked = ['checks', 'topics', 'blocks'].includes(page)
    ? id
    : page === 'people'
      ? (id ?? select)
      : select
  const asked = { select: picked, finding: page === 'checks' ? select : undefined, field }

  if (nav.project && to.scope === ROOT_SCOPE && OVER_THE_SCOPE.includes(page)) {
    // The page reads what is stored, so what was changed here has to get there. A failed save tells of itself.
    session?.save().then(
      () => treeChanged(),
      () => undefined,
    )
  } else {
    nav.goHome(to.scope)
  }
  askPage(listPageOf(to) ?? page, asked)
}

function showInScope({ nav }: MovesNow, session: OpenSession, to: Place): void {
  const asked = to.page ? to : { ...to, ...activeView(session) }
  const { page, id, select, tab, edit, field } = asked
  const rest = {
    ...(select && { select }),
    ...(tab && { tab }),
    ...(edit && { edit }),
    ...(field && { field }),
  }
  if (page && !isViewPageName(page)) return session.show({ page, ...(id && { id }), ...rest })

  const view = page && viewFor(page, id, viewsOf(session), session.activeDiagramId())
  if (view) session.show({ page, id: view, ...rest })
  else nav.goHome(to.scope)
}

/** A place without a page is the scope as it was last looked at. */
function activeView(session: OpenSession): Pick<Place, 'id' | 'page'> {
  const view = session.current().diagrams.get(session.activeDiagramId())
  return view ? { page: viewPage(diagramKind(view.kind)), id: view.id } : {}
}

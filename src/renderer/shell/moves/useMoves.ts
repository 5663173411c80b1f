import { useCallback, useEffect, useMemo, useRef, useState } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { leaveFramePages } from '../frame/framePages.ts'
import type { FrameState, FrameStore } from '../frame/frameStore.ts'
import { throughGuard } from '../frame/throughGuard.ts'
import type { Notify } from '../notices/useToasts.ts'
import type { Boot } from '../parts/appProps.ts'
import type { Driving, OpenSession, ShellMoves } from '../parts/moves.ts'
import type { ShellNavigation } from '../parts/navigation.ts'
import { landingFor, sayLanded } from '../places/nearestPlace.ts'
import { inFrame } from '../places/screenInFrame.ts'
import { type Screen, screenOf } from '../places/screenOf.ts'
import { useLatest } from '../places/useLatest.ts'
import { usePlaceHistory } from '../places/usePlaceHistory.ts'
import { noteLastView } from '../places/wayBack.ts'
import type { MovedBy } from '../sources/sourceScreens.ts'
import type { ShellTree } from '../tree/useShellTree.ts'
import { type MovesNow, openPlace } from './openPlace.ts'
import { useOrgPageRequest } from './orgPageRequest.ts'
import { lookWithMark, movesTheApp, type ProviderMove } from './providerMove.ts'

interface MovesGiven {
  readonly frame: FrameStore
  readonly tree: ShellTree
  /** Unguarded: the moves ask for themselves. */
  readonly nav: ShellNavigation
  readonly homeName: string | undefined
  readonly organisationName: string
  readonly initial: Pick<Boot, 'initialFramePage' | 'initialHomePage' | 'initialList'>
  readonly openPreferences: () => void
  readonly closePreferences: () => void
  readonly treeChanged: () => void
  readonly notify: Notify
  readonly s: Translate
  readonly report: (cause: unknown) => void
  /** The person has stayed on this screen. */
  readonly onSettled: (screen: Screen) => void
  /** The agent of this window; absent where none can come. */
  readonly agent?: AgentMoves | undefined
}

/** What the moves need of the agent, and what it hears of them. */
interface AgentMoves {
  readonly driving: Driving
  stop(): void
  register(session: OpenSession | undefined): void
}

export interface ShellMovesWithAgent extends ShellMoves {
  openAsAgent(to: Place): void
}

const NOT_DRIVEN: Driving = {}

/** Holds what the screen shows and who moved it there, and opens every place that anybody asks for. */
export function useMoves(given: MovesGiven): ShellMovesWithAgent {
  const { frame, nav, homeName, organisationName, initial, agent } = given
  const { driving } = agent ?? { driving: NOT_DRIVEN }
  const isDriving = driving.session !== undefined

  const { request, askPage, clearRequest } = useOrgPageRequest(
    initial.initialHomePage,
    initial.initialList?.pick,
  )
  const [{ orgPage, orgRecord }, putOrgPage] = useState<{
    orgPage?: string | undefined
    orgRecord?: string | undefined
  }>({})
  const [watched, setWatched] = useState<{ readonly screen: Screen; readonly movedBy: MovedBy }>()

  const session = useRef<OpenSession>(undefined)
  const lastScreen = useRef<Screen>(undefined)
  const shown = useRef<string>(undefined)
  const mark = useRef<ProviderMove>(undefined)
  const agentOpened = useRef(false)
  const latest = useLatest({ ...given, orgPage, orgRecord, isDriving })

  const road = useMemo(() => {
    const bareScreen = () => {
      const { nav: at, ...now } = latest.current
      return screenOf(session.current, at.project, { ...now, home: at.home })
    }
    const leaveOver = () => {
      const { nav: at, orgPage: over } = latest.current
      if (at.project && over) askPage('home')
    }
    const now = (): MovesNow => ({
      ...latest.current,
      session: session.current,
      lastScreen: lastScreen.current,
      askPage,
      leaveOver,
      bareScreen,
    })
    return {
      leaveOver,
      screenNow: () => inFrame(bareScreen(), latest.current.frame.get()),
      open: (...[to, ends]: [Place, Parameters<typeof openPlace>[2]?]) => openPlace(now, to, ends),
    }
  }, [latest, askPage])

  const look = usePlaceHistory({
    open: (place, stay) => {
      mark.current = undefined
      road.open(place, { stay })
    },
    async nearest(place) {
      const { tree, report, notify, s } = latest.current
      const near = await landingFor(place, tree, openScope, report)
      sayLanded(place, near, s, (text) => notify(text, 'info'))
      return near
    },
    failed: given.report,
    unknown: () => given.notify(given.s('shell.placeUnknown'), 'info'),
    settled(screen) {
      noteLastView(frame, screen)
      given.onSettled(screen)
    },
  })

  /** The open scope answers for itself: what it has changed may not be stored yet. */
  function openScope(path: string) {
    const open = session.current
    if (!open || latest.current.nav.project?.path !== path) return undefined
    return { model: open.current(), ancestorDecisions: open.ancestorDecisions() }
  }

  const lookAgain = useCallback(() => {
    const screen = road.screenNow()
    lastScreen.current = screen
    look(screen)

    const written = JSON.stringify(screen)
    const isSame = written === shown.current
    const isSettled = session.current?.settled() ?? true
    const { mark: next, isProviders } = lookWithMark(mark.current, { screen, isSame, isSettled })
    mark.current = next
    if (isSame) return
    shown.current = written
    const isAgents = agentOpened.current || latest.current.isDriving
    setWatched({ screen, movedBy: isProviders ? 'provider' : isAgents ? 'agent' : 'person' })
  }, [road, look, latest])

  useEffect(lookAgain, [lookAgain, nav.project, nav.home, homeName, organisationName, orgPage, orgRecord])
  useEffect(() => watchFrame(frame, lookAgain), [frame, lookAgain])
  useEffect(() => {
    if (isDriving) return
    // What changed up to now was still the agent's doing.
    lookAgain()
    agentOpened.current = false
  }, [isDriving, lookAgain])

  const isOver = nav.project !== undefined && orgPage !== undefined
  useEffect(() => {
    if (nav.project && !isOver) clearRequest()
  }, [nav.project, isOver, clearRequest])

  const [framePage] = useState(initial.initialFramePage)
  useEffect(() => {
    const { project, home } = latest.current.nav
    if (framePage) road.open({ scope: project?.path ?? home, page: framePage })
  }, [framePage, road, latest])

  const acts = useMemo(() => {
    const openAsSource = (to: Place) => {
      if (!movesTheApp(road.screenNow(), to, session.current)) return road.open(to)
      const made: ProviderMove = { to, reached: false }
      const drop = () => {
        if (mark.current?.to === to) mark.current = undefined
      }
      mark.current = made
      road.open(to, { nothing: drop, stay: drop })
    }
    return {
      openSomewhere(asked: Partial<Place>, options?: { readonly by?: 'provider' }) {
        const { project, home } = latest.current.nav
        const to = { scope: project?.path ?? home, ...asked }
        if (options?.by === 'provider') return openAsSource(to)
        mark.current = undefined
        road.open(to)
      },
      openAsAgent(to: Place) {
        mark.current = undefined
        agentOpened.current = true
        road.open(to)
      },
      openBlock(block: string, evaluation?: string) {
        const to = { scope: ROOT_SCOPE, page: 'blocks', id: block }
        throughGuard(latest.current.frame, to, () => {
          leaveFramePages(to, latest.current)
          latest.current.nav.goHome(ROOT_SCOPE)
          askPage('blocks', { select: block, evaluation, returns: true })
        })
      },
      leaveOver: road.leaveOver,
      setOrgPage: (page?: string, record?: string) => putOrgPage({ orgPage: page, orgRecord: record }),
      screenNow: road.screenNow,
      selectedNow: () => session.current?.renderer.selected(),
      openSession: () => session.current,
      registerAgentSession(open: OpenSession | undefined) {
        session.current = open
        latest.current.agent?.register(open)
        if (open) lookAgain()
      },
      stop: () => latest.current.agent?.stop(),
      setPanel: (panel: FrameState['panel']) => latest.current.frame.set({ panel }),
      lookAgain,
    }
  }, [road, latest, askPage, lookAgain])

  return {
    ...acts,
    driving,
    movedBy: watched?.movedBy ?? 'person',
    ...(watched && { screen: watched.screen }),
    ...(request && { orgPageRequest: request }),
  }
}

const LOOKED_AT = [
  'panel',
  'tab',
  'look',
  'list',
  'pick',
  'finding',
  'lookOf',
  'lookDay',
  'facets',
  'colour',
  'day',
  'preferences',
  'history',
  'record',
] as const satisfies readonly (keyof FrameState)[]

/** Hears what the frame changes of the place, and not what screens tell it of themselves. */
function watchFrame(frame: FrameStore, changed: () => void): () => void {
  let before = frame.get()
  return frame.subscribe(() => {
    const now = frame.get()
    const isMoved = LOOKED_AT.some((field) => now[field] !== before[field])
    before = now
    if (isMoved) changed()
  })
}

import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { scopeOf } from '#renderer/shell/places/screenOf.ts'
import type { MovedBy, SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'

import { anchorsOf, practisedIn } from '../paths/learningPath.ts'
import { onPage, resolveOpening } from '../progress/openings.ts'
import { keyOf, type RunningStep } from '../progress/runningStep.ts'
import { arrivedAt } from './arrivedAt.ts'
import { isBusyElsewhere } from './modalPage.ts'
import { openDecision } from './openDecision.ts'
import { CARD, isUsable } from './sightOf.ts'
import type { StepOpening } from './stepState.ts'
import { PRESSES } from './useGuidedControl.ts'
import { everyLook, LOOK_MS } from './useLooked.ts'

/** For so long the card says that the guide has opened a place. */
const FRESH_MS = 1500
/** For so long a press of the person's may still be moving the screen. */
const IN_FLIGHT_MS = 3000
const SETTLE_MS = 2 * LOOK_MS

export interface GuidedScreen extends Pick<SourceScreenProps, 'open'> {
  readonly screen: Screen
  readonly movedBy: MovedBy
}

/**
 * Opens the place of each new step, unless the person is there or goes on by themselves. A step that runs already as
 * the page loads opens nothing: the person has come back to what they were looking at.
 */
export function useOpening(
  running: RunningStep | undefined,
  { screen, movedBy, open }: GuidedScreen,
): StepOpening {
  const key = running && keyOf(running)
  const landing = running && resolveOpening(running.step.opens, screen, running.where.subjects)
  const [freshKey, setFresh] = useFreshKey()
  const isPressInFlight = usePressInFlight(screen)

  function takeMeThere() {
    if (!landing) return
    setFresh(key)
    open(landing.to, { by: 'provider' })
  }

  const isDecided = useDecided(key, (since) => {
    if (!running || !landing) return true
    const { step } = running
    const page = step.kind === 'show' ? step.page : undefined
    const at = step.kind === 'show' ? step.at : undefined
    const decision = openDecision({
      isWatched: document.visibilityState === 'visible' && document.hasFocus(),
      isBusy: isBusyElsewhere(),
      isSettled: anchorsOf(step).length === 0 || Date.now() - since >= SETTLE_MS,
      isAgentMoving: movedBy === 'agent',
      isThere: isThere(running, landing.to, screen),
      selects: landing.to.select !== undefined,
      isReached: page !== undefined && movedBy === 'person' && onPage(screen, page, at),
    })
    if (decision !== 'open') return decision === 'stay'
    if (isPressInFlight()) return false
    takeMeThere()
    return true
  })
  const isLanded = landing !== undefined && arrivedAt(screen, landing.to)
  return {
    landing,
    isLanded,
    isComing: landing !== undefined && !isLanded && !isDecided,
    isFresh: freshKey !== undefined && freshKey === key,
    takeMeThere,
  }
}

/** The step whose place the guide has just opened; soon nothing again. */
function useFreshKey() {
  const [freshKey, setFresh] = useState<string>()
  useEffect(() => {
    if (freshKey === undefined) return undefined
    const timer = setTimeout(() => setFresh(undefined), FRESH_MS)
    return () => clearTimeout(timer)
  }, [freshKey])
  return [freshKey, setFresh] as const
}

/** Whether the person has just pressed something that has not moved the screen yet. */
function usePressInFlight(screen: Screen): () => boolean {
  const last = useRef<{ readonly at: number; readonly on: string }>(undefined)
  const hearPress = useEffectEvent(() => {
    last.current = { at: Date.now(), on: JSON.stringify(screen) }
  })
  useEffect(() => onPersonsPress(hearPress), [])
  return () => {
    const { at = 0, on } = last.current ?? {}
    return Date.now() - at < IN_FLIGHT_MS && on === JSON.stringify(screen)
  }
}

/** Looks at each new step until there is nothing more to decide. Answers whether that is so. */
function useDecided(key: string | undefined, decide: (since: number) => boolean): boolean {
  const look = useEffectEvent(decide)
  const [first] = useState(key)
  const [settledKey, setSettledKey] = useState(first)
  const leftFirst = useRef(false)
  useEffect(() => {
    if (key !== first) leftFirst.current = true
    if (key === undefined || !leftFirst.current) return undefined
    const since = Date.now()
    const stops = [
      everyLook(() => {
        if (look(since)) end()
      }),
      // The person goes on by themselves.
      onPersonsPress(() => end()),
    ]
    const end = () => {
      stops.splice(0).forEach((stop) => stop())
      setSettledKey(key)
    }
    return end
  }, [key, first])
  return settledKey === key
}

/** Hears each press of the person but those on the card. Answers how to stop. */
function onPersonsPress(hear: () => void): () => void {
  const press = ({ isTrusted, target }: Event) => {
    if (isTrusted && !(target instanceof Element && target.closest(CARD))) hear()
  }
  for (const each of PRESSES) window.addEventListener(each, press, true)
  return () => {
    for (const each of PRESSES) window.removeEventListener(each, press, true)
  }
}

function isThere({ path, step }: RunningStep, to: Place, screen: Screen): boolean {
  // A record that was opened over a list hides the list.
  const isOverList = to.id === undefined && screen.page?.id !== undefined
  if (arrivedAt(screen, to) && !isOverList) return true
  const [control] = anchorsOf(step)
  // Arriving is what such a step asks for, and a record is not open because the list beside it is.
  if (control === undefined || (step.kind === 'show' && step.page !== undefined) || to.id !== undefined)
    return false
  // The same control on the organisation's own screens would change real work.
  return isUsable(control) && (!practisedIn(path) || scopeOf(screen) === to.scope)
}

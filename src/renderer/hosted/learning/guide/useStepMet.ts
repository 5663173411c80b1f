import { useEffect, useState } from 'react'

import type { MovedBy } from '#renderer/shell/sources/sourceScreens.ts'
import type { Screen } from '#shared/places/screen.ts'

import { anchorsOf, type Step } from '../paths/learningPath.ts'
import { onPage } from '../progress/openings.ts'
import { controlsNamed } from './sightOf.ts'
import { LOOK_MS, useLookedAt } from './useLooked.ts'

/** What a step that points at something has seen of the person. */
export interface StepMet {
  /** They did what it asks, and once is enough. */
  readonly isReached: boolean
  /** Nothing is listed yet that it could point at. */
  readonly isEmpty: boolean
  /** An agent has brought the screen there, which is not the same. */
  readonly isAgentHere: boolean
}

const EMPTY_MS = 4 * LOOK_MS
const PRESSES = ['click', 'pointerdown'] as const

interface Facts {
  readonly screen: Screen
  readonly movedBy: MovedBy
  /** The control is drawn. */
  readonly isThere: boolean
}

/** Nothing is met by a step that only shows what was done. */
export function useStepMet(step: Step | undefined, { screen, movedBy, isThere }: Facts): StepMet {
  const [isReached, setReached] = useState(false)
  const show = step?.kind === 'show' ? step : undefined
  const isArrived = show?.page !== undefined && onPage(screen, show.page, show.at)
  const lists = show?.arriveIfAbsent
  const isListing = lists !== undefined && onPage(screen, lists, show?.at)
  const isLoading = useLookedAt(pageLoads)
  const isEmpty = useHolds(isListing && !isThere && !isLoading, movedBy)
  const isMet = isArrived || isEmpty
  // Where the guide itself has led, the person has yet to find the way.
  const isTheirs = (isArrived && movedBy === 'person') || (isEmpty && movedBy !== 'agent')
  if (isTheirs && !isReached) setReached(true)

  const pressed = show && show.page === undefined ? anchorsOf(show).join(' ') : ''
  useEffect(() => {
    if (pressed === '') return undefined
    const hear = ({ isTrusted, target }: Event) => {
      const isOnIt = controlsNamed(pressed.split(' ')).some((control) => control.contains(target as Node))
      if (isTrusted && isOnIt) setReached(true)
    }
    for (const press of PRESSES) window.addEventListener(press, hear, true)
    return () => {
      for (const press of PRESSES) window.removeEventListener(press, hear, true)
    }
  }, [pressed])

  return { isReached, isEmpty, isAgentHere: isMet && movedBy === 'agent' }
}

/** A button that works on something says nothing of the page. */
const pageLoads = () => document.querySelector('[aria-busy="true"]:not(button)') !== null

/** Whether something has held for a while; whoever moves the screen lets the wait begin anew. */
function useHolds(now: boolean, movedBy: MovedBy): boolean {
  const [hasHeld, setHeld] = useState(false)
  useEffect(() => {
    if (!now) return undefined
    const timer = setTimeout(() => setHeld(true), EMPTY_MS)
    return () => {
      clearTimeout(timer)
      setHeld(false)
    }
  }, [now, movedBy])
  return now && hasHeld
}

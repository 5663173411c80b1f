import type { Screen } from '#shared/places/screen.ts'

import { anchorsOf } from '../paths/learningPath.ts'
import type { resolveOpening } from '../progress/openings.ts'
import type { RunningStep } from '../progress/runningStep.ts'
import type { GuidedControl } from './useGuidedControl.ts'
import type { StepMet } from './useStepMet.ts'

/** The place that belongs to a step, and whether the person is there. */
export interface StepOpening {
  readonly landing?: ReturnType<typeof resolveOpening>
  readonly isLanded: boolean
  /** It is not decided yet whether the guide opens it. */
  readonly isComing?: boolean
  /** The guide has just opened it. */
  readonly isFresh: boolean
  takeMeThere(): void
}

/** `seen`: it was just done. `reading`: the person looks back at it. */
export type Beat = 'reading' | 'seen'

interface StepFacts {
  readonly running: RunningStep
  readonly beat?: Beat | undefined
  readonly opening: Omit<StepOpening, 'takeMeThere'>
  readonly control: GuidedControl
  readonly met: StepMet
  readonly screen: Screen
}

export interface StepState {
  /** The control is marked on the screen. */
  readonly isLit: boolean
  /** The control is not where the person is. */
  readonly isElsewhere: boolean
  readonly mayTakeMe: boolean
  readonly mayGoOn: boolean
}

/** What the card of a step offers now. */
export function stepState({ running, beat, opening, control, met, screen }: StepFacts): StepState {
  const { step } = running
  const { landing, isLanded, isComing = false } = opening
  const isFresh = opening.isFresh || isComing
  const isAsking = beat === undefined
  // On the screen that the person is about to leave, a control of the same name would lead them astray.
  const isLit = control.box !== undefined && !control.isCovered && !met.isReached && !isComing

  const points = step.kind === 'show' || step.kind === 'do'
  // A page of a record lies over the view from which it was opened, and hides it.
  const isUnder = screen.page?.page === 'document' && landing?.to.page !== 'document'
  // What lies under a form that the person fills in is not elsewhere.
  const isWhereItBelongs = isLanded && (landing?.alt === true || (control.isThere && !isUnder))
  const isFound = isLit || control.isCovered || met.isEmpty || met.isReached
  const isElsewhere = isAsking && points && !isFresh && !isFound && !isWhereItBelongs

  const leadsOn = !isLanded || (isElsewhere && (isUnder || landing?.to.select !== undefined))
  return {
    isLit,
    isElsewhere: isElsewhere && (anchorsOf(step).length > 0 || !isLanded),
    mayTakeMe: isAsking && landing !== undefined && !isFresh && leadsOn && (!points || isElsewhere),
    mayGoOn: !isAsking || step.kind === 'explain' || met.isReached,
  }
}

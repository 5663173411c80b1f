/*
 * Reads the server's answer at each drawing and picks one card from it. A step just done comes
 * first, then an offer where no path runs, then the recap, then an earlier step looked back at,
 * and last the running step. The hooks below add only what the server does not know: what is held,
 * looked back at, begun here or due. Their state hangs on the key or path of the running step, so
 * it lapses when the server moves on.
 */
import { useEffect, useState } from 'react'
import { createPortal } from 'react-dom'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'

import { CHECKS } from '../paths/checks.ts'
import { offeredPaths } from '../paths/pathList.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { keyOf, type RunningStep, runningOf } from '../progress/runningStep.ts'
import { isBusyElsewhere, modalOnTop } from './modalPage.ts'
import { OfferDock } from './OfferDock.tsx'
import { RecapDock } from './RecapDock.tsx'
import { StepDock } from './StepDock.tsx'
import type { StepOpening } from './stepState.ts'
import { useEarnsPoints } from './useEarnsPoints.ts'
import { LOOK_MS, useLookedAt } from './useLooked.ts'
import { type GuidedScreen, useOpening } from './useOpening.ts'

export interface LearningGuideProps extends GuidedScreen {
  progress: ProgressClient
  /** Something else asks the person already. */
  offerWaits: boolean
}

/** Leads somebody along a path on the real screens. How far they are, only the server says. */
export function LearningGuide({ progress, offerWaits, ...shown }: LearningGuideProps) {
  const { t } = useStrings()
  useDrawnOn(progress.onChange)
  const answer = progress.now()
  const running = runningOf(answer)
  const done = useDoneBeat(running)
  const back = useLookingBack(running)
  const isStartedHere = useStartedHere(running)
  // While a done step is held, the next one is kept from opening its screen and the recap from
  // counting down.
  const opening = useOpening(done.held ? undefined : running, shown)
  const isBusy = useLookedAt(isBusyElsewhere)
  const isRecapDue = useRecapDue(done.held ? undefined : running, isBusy)
  const modal = useLookedAt(modalOnTop)
  const isEarning = running?.path === CHECKS && !answer?.scoringHidden
  useEarnsPoints(isEarning ? t('hosted.learn.earnsPoints') : undefined)

  const dock = { progress, screen: shown.screen, movedBy: shown.movedBy }
  if (done.held) {
    return (
      <StepDock
        key={`done:${keyOf(done.held)}`}
        {...dock}
        running={done.held}
        opening={NO_OPENING}
        beat="seen"
        onNext={done.release}
      />
    )
  }
  if (!running) {
    const offered = offeredPaths(answer).find(({ path }) => path.id === answer?.offer)?.path
    // An offer is no answer to anything the person did, so it gives way to whatever else is
    // asking.
    if (!offered || offerWaits || isBusy) return null
    return createPortal(<OfferDock key={offered.id} path={offered} progress={progress} />, document.body)
  }
  const key = keyOf(running)
  if (running.step.kind === 'recap') {
    return (
      isRecapDue &&
      createPortal(<RecapDock key={key} running={running} progress={progress} />, modal ?? document.body)
    )
  }
  // The first step has nothing before it, so it gets no handler and no button.
  const onBack = (index: number) => (index > 0 ? () => back.look(index - 1) : undefined)
  if (back.at) {
    return (
      <StepDock
        key={`back:${keyOf(back.at)}`}
        {...dock}
        running={back.at}
        opening={NO_OPENING}
        beat="reading"
        onNext={back.end}
        onBack={onBack(back.at.index)}
      />
    )
  }
  return (
    <StepDock
      key={key}
      {...dock}
      running={running}
      opening={opening}
      takesFocus={isStartedHere}
      onBack={onBack(running.index)}
    />
  )
}

/** Of a step that is only looked at. */
const NO_OPENING: StepOpening = { isLanded: true, isFresh: false, takeMeThere() {} }

/** What somebody has done stays on the screen until they go on: the server moves to the next step by itself. */
function useDoneBeat(running: RunningStep | undefined) {
  const [{ last, held }, setBeat] = useState<{
    last?: RunningStep | undefined
    held?: RunningStep | undefined
  }>({
    last: running,
  })
  if (!isSameStep(last, running)) {
    // A further change on the same path keeps what is held; a change to another path or to none
    // drops it.
    const isStill = held?.path === running?.path
    setBeat({ last: running, held: isDone(last, running) ? last : isStill ? held : undefined })
  }
  return { held, release: () => setBeat({ last: running }) }
}

/**
 * Two undefined steps count as the same, so having no path does not set state again and again.
 */
const isSameStep = (one: RunningStep | undefined, other: RunningStep | undefined) =>
  one?.path === other?.path && one?.index === other?.index

/**
 * Holds only steps that ask for something to be done. A skipped step and a jump backwards, as
 * after a restart, are not done.
 */
const isDone = (last: RunningStep | undefined, now: RunningStep | undefined) =>
  last?.step.kind === 'do' &&
  now?.path === last.path &&
  now.index > last.index &&
  !now.where.skipped?.includes(last.index)

/** An earlier step, for as long as the same one runs. */
function useLookingBack(running: RunningStep | undefined) {
  const [back, setBack] = useState<{ readonly from: string; readonly index: number }>()
  // Once the running step has another key, `from` no longer fits and the look back ends by itself.
  const step = running && back?.from === keyOf(running) ? running.path.steps[back.index] : undefined
  return {
    at: running && back && step ? { ...running, index: back.index, step } : undefined,
    look: (index: number) => running && setBack({ from: keyOf(running), index }),
    end: () => setBack(undefined),
  }
}

/** Whether the path was begun on this page, and this is still the step it began with. */
function useStartedHere(running: RunningStep | undefined): boolean {
  const key = running && keyOf(running)
  const path = running?.path
  // Begins without `started`, so a path that was already running when the page opened does not
  // take the focus. A path that comes later stores its first key, and the next step no longer
  // matches it.
  const [{ on, started }, setSeen] = useState<{ on: typeof path; started?: string | undefined }>({ on: path })
  if (on !== path) setSeen({ on: path, started: key })
  return started !== undefined && started === key
}

const SETTLE_MS = 4 * LOOK_MS

/** The end of a path waits until the person is free for it, and then stays. */
function useRecapDue(running: RunningStep | undefined, isBusy: boolean): boolean {
  const key = running?.step.kind === 'recap' ? keyOf(running) : undefined
  // A recap that is already due at the first drawing shows at once, as it starts out equal to its
  // key.
  const [shown, setShown] = useState(key)
  if (key === undefined && shown !== undefined) setShown(undefined)
  // Becoming busy clears the timer, and the full wait begins again afterwards. Once shown, key and
  // `shown` are equal, so being busy no longer hides it.
  const waits = key !== shown && !isBusy
  useEffect(() => {
    if (!waits) return undefined
    const timer = setTimeout(() => setShown(key), SETTLE_MS)
    return () => clearTimeout(timer)
  }, [waits, key])
  return key !== undefined && key === shown
}

/*
 * Shows one running step as a card in a portal, with a ring and a tag at its control while that is
 * lit. The control that useGuidedControl finds feeds useStepMet, stepState joins both with the
 * beat, and usePlaced sets card and tag around the control's box. Without a beat the step is being
 * asked, and menu, skip and pause are offered; during a beat no control is looked for and these
 * are withheld. Finishing, skipping, pausing, leaving and restarting go out as moves through
 * progress.
 */
import { useState } from 'react'
import { createPortal } from 'react-dom'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { scopeOf } from '#renderer/shell/places/screenOf.ts'
import type { MovedBy } from '#renderer/shell/sources/sourceScreens.ts'
import type { Screen } from '#shared/places/screen.ts'
import { isPracticeScope } from '#shared/protocol/serverRules.ts'

import { anchorsOf, type Step, type StepWords } from '../paths/learningPath.ts'
import { pathKey, stepKey } from '../paths/pathWords.ts'
import { WAYFINDING } from '../paths/wayfinding.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { keyOf, positionOf, type RunningStep, stepWords } from '../progress/runningStep.ts'
import { GuideCard } from './GuideCard.tsx'
import { GuideRing } from './GuideRing.tsx'
import { modalOnTop } from './modalPage.ts'
import { PathQuestion } from './PathQuestion.tsx'
import { type Beat, type StepOpening, stepState } from './stepState.ts'
import { TreeSketch } from './TreeSketch.tsx'
import { useAskedOnce } from './useAskedOnce.ts'
import { useGuidedControl } from './useGuidedControl.ts'
import { useLookedAt } from './useLooked.ts'
import { usePlaced } from './usePlaced.ts'
import { useStepMet } from './useStepMet.ts'

interface StepDockProps {
  running: RunningStep
  progress: Pick<ProgressClient, 'move'>
  screen: Screen
  movedBy: MovedBy
  opening: StepOpening
  /**
   * Undefined while the step is asked. Any beat takes away menu, skip, pause and escape.
   */
  beat?: Beat
  /** The person has just started the path here. */
  takesFocus?: boolean
  /** Ends the beat. */
  onNext?: () => void
  onBack?: (() => void) | undefined
}

/**
 * One constant, so that useGuidedControl gets the same array at each render of a beat.
 */
const NO_NAMES: readonly string[] = []

/** One step of a path, beside the control that it is about. It lives as long as the step. */
export function StepDock(dock: StepDockProps) {
  const { running, progress, screen, movedBy, opening, beat, takesFocus = false, onNext, onBack } = dock
  const { path, where, index, step } = running
  const { t } = useStrings()
  const isAsking = beat === undefined
  // The hooks run during a beat too, as React needs them in the same order at each render; they
  // are given nothing to look for instead.
  const control = useGuidedControl(isAsking ? controlsOf(step, opening) : NO_NAMES)
  // Needs the control from the line above: whether it is there is part of what decides that the
  // step is met.
  const met = useStepMet(isAsking ? step : undefined, { screen, movedBy, isThere: control.isThere })
  const state = stepState({ running, beat, opening, control, met, screen })
  const [isSmall, setSmall] = useState(false)
  const [asks, ask] = useState<'leave' | 'restart'>()
  // The portal goes into this dialog, because one on top takes the presses from all under it. With
  // none open the card hangs in the body.
  const modal = useLookedAt(modalOnTop)
  // A step whose place is elsewhere is placed like a minimised card, even if a box is known.
  const place = usePlaced(keyOf(running), control.box, isSmall || state.isElsewhere)

  const once = useAskedOnce()
  // These moves concern the whole path and so carry no step, unlike those of pass.
  const go = (move: 'leave' | 'pause' | 'restart') => void progress.move({ move, path: path.id })
  // Done and skip share one guard and name the step by its index, so that the move belongs to this
  // step and not to whichever runs when it arrives.
  const pass = (move: 'done' | 'skip') => once(() => progress.move({ move, path: path.id, step: index }))

  const said = (part: keyof StepWords) => t(stepKey(path.id, index, part))
  const title = said('title')
  // Only a landing with alt set to true picks the other words; without a landing the usual ones
  // stand.
  const { why, act, more } = stepWords(running, opening.landing?.alt === true, t)
  const position = positionOf(running)
  // On step 5 of 5 the button says finish. A step without a position counts as last too, since
  // both sides are then undefined.
  const isLast = position?.number === position?.count
  const emptyWords = step.says.empty ? said('empty') : t('hosted.learn.emptyList')
  // Stays undefined when the step has no words for its place, even if the person is elsewhere;
  // spoken then falls back to the title.
  const notHere =
    state.isElsewhere && step.says.where ? t('hosted.learn.notHere', { where: said('where') }) : undefined
  // Tells of a step that the person has to do themselves; it brings the note on practice or real
  // data and the waiting line.
  const isWaiting = isAsking && step.kind === 'do'

  const menu: readonly MenuEntry[] = [
    { label: t('hosted.learn.minimise'), onSelect: () => setSmall(true) },
    {
      label: t('hosted.learn.restart'),
      // A path that was finished before restarts at once, while a first run asks, as its progress
      // is at stake. Leaving is offered only in a first run.
      onSelect: () => (where.finished === undefined ? ask('restart') : go('restart')),
    },
    ...(where.finished === undefined
      ? [{ label: t('hosted.learn.leave'), onSelect: () => ask('leave') }]
      : []),
  ]
  // The ring gets the card's place as its start only when the card is neither minimised nor beside
  // the control. Going on calls the parent's onNext if there is one, and otherwise reports the
  // step as done.
  return (
    <>
      {createPortal(
        <>
          {state.isLit && control.box && (
            <>
              <GuideRing control={control.box} from={isSmall || place.isBeside ? undefined : place.card} />
              <span ref={place.measureTag} className="guide-tag" aria-hidden style={place.tag}>
                {t('kit.guide.pressHere')}
              </span>
            </>
          )}
          <GuideCard
            takesFocus={takesFocus}
            name={t(pathKey(path.id, 'name'))}
            position={position && t('hosted.learn.position', position)}
            title={title}
            why={why}
            picture={
              path === WAYFINDING && index === 0 && <TreeSketch name={(screen.open ?? screen.home)?.name} />
            }
            note={
              isWaiting
                ? t(
                    isPracticeScope(scopeOf(screen) ?? '')
                      ? 'hosted.learn.practiceNote'
                      : 'hosted.learn.realNote',
                  )
                : undefined
            }
            act={met.isReached || beat === 'seen' ? undefined : act}
            more={more}
            done={doneWords()}
            said={spoken()}
            menu={isAsking ? menu : undefined}
            onBack={onBack}
            onSkip={isAsking && !met.isReached ? () => pass('skip') : undefined}
            onPause={isAsking ? () => go('pause') : undefined}
            onEscape={isAsking ? () => go('pause') : undefined}
            onNext={state.mayGoOn ? (onNext ?? (() => pass('done'))) : undefined}
            nextWord={isLast && beat !== 'reading' ? t('hosted.learn.finish') : undefined}
            offset={place.offset}
            onMoved={place.move}
            onGrow={isSmall ? () => setSmall(false) : undefined}
          >
            {beat === 'reading' && <p className="guide-card__wait">{t('hosted.learn.lookingBack')}</p>}
            {control.isCovered && <p>{t('hosted.learn.covered')}</p>}
            {notHere && <p>{notHere}</p>}
            {state.mayTakeMe && (
              <div>
                <Button size="small" onClick={opening.takeMeThere}>
                  {t('hosted.learn.takeMeThere')}
                </Button>
              </div>
            )}
            {met.isAgentHere && <p>{t('hosted.learn.agentMoved')}</p>}
            {isWaiting && (
              <p className="guide-card__wait">
                {t('hosted.learn.waiting')} · {t('hosted.learn.yours')}
              </p>
            )}
          </GuideCard>
        </>,
        modal ?? document.body,
      )}
      {asks && (
        <PathQuestion
          path={path}
          where={where}
          asks={asks}
          onClose={() => ask(undefined)}
          onYes={() => go(asks)}
        />
      )}
    </>
  )

  // The beat 'seen' is tested first, because nothing is looked for during a beat and met could not
  // tell that the step was done.
  function doneWords(): string | undefined {
    if (beat === 'seen') return t('hosted.learn.doneDo')
    if (!met.isReached) return undefined
    return met.isEmpty ? emptyWords : t('hosted.learn.doneShow')
  }

  // The first match wins, from what hinders the person to what merely informs: a covered control
  // is told before an empty list, and both before the spotlight.
  function spoken(): string {
    if (control.isCovered) return t('hosted.learn.covered')
    if (met.isEmpty) return emptyWords
    if (state.isLit) return t('hosted.learn.spotlight', { what: title })
    if (opening.isFresh) return t('hosted.learn.opened')
    return notHere ?? title
  }
}

/** Where a step could open what it is about, only the first control belongs to that. */
function controlsOf(step: Step, { landing }: StepOpening): readonly string[] {
  // With two names and a landing whose alt is false, only the first is kept. Without a landing, or
  // with alt true, all of them stay.
  const names = anchorsOf(step)
  return step.says.alt && landing?.alt === false ? names.slice(0, 1) : names
}

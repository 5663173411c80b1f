import './blocks.css'
import './journeyBand.css'
import { memo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type JourneyLane, type SheetJourney, sharesSteps } from '#renderer/model/sheets/journeyLanes.ts'
import { bandStepRoomy, type PosterBlock } from '#renderer/model/sheets/poster/firstLayout.ts'

import { AddHere } from '../AddHere.tsx'
import { usePosterDrawing } from '../drawingContext.ts'
import { type BandPhase, bandRowsOf } from './bandRows.ts'
import { blockPlace, ResizeCorner } from './blockFrame.tsx'
import { JourneyStep } from './JourneyStep.tsx'

interface JourneyBandProps {
  readonly journey: SheetJourney
  readonly block: PosterBlock
  readonly rows: 1 | 2
}

/** The steps of a journey under its phases, in a lane for each who takes some. */
export const JourneyBand = memo(function JourneyBand({ journey, block, rows }: JourneyBandProps) {
  const { t } = useStrings()
  const { design } = usePosterDrawing()
  const { element, lanes } = journey
  const steps = lanes.map(({ cells }) => cells.flatMap((cell) => cell.steps))
  const isLaned = lanes.length > 1
  /** A common lane without steps is only there to be filled. */
  const shown = isLaned && !design && steps[0]?.length === 0 ? lanes.slice(1) : lanes
  return (
    <div
      role="group"
      className="poster-block poster-band"
      data-block={element.id}
      data-laned={isLaned || undefined}
      data-roomy={bandStepRoomy(steps[0]?.length ?? 0, block.width, rows) || undefined}
      aria-label={element.name}
      style={blockPlace(block)}
    >
      {bandRowsOf(journey, rows).map((phases) => (
        <div key={phases[0]?.element.id ?? ''} className="poster-band__row">
          <div className="poster-band__phases">
            {phases.map(({ element: phase, weight }) => (
              <button
                key={phase.id}
                type="button"
                tabIndex={-1}
                data-element-id={phase.id}
                title={phase.name}
                style={{ flexGrow: weight }}
              >
                {phase.name}
              </button>
            ))}
          </div>
          {shown.map((lane) => (
            <Lane
              key={lane.actorId ?? ''}
              lane={lane}
              common={lanes[0]}
              phases={phases}
              isNamed={isLaned}
              firstStepId={steps.flat()[0]?.element.id}
            />
          ))}
        </div>
      ))}
      {design && (
        <span className="poster-adds">
          <AddHere
            label={t('sheet.addPhase')}
            word={t('sheet.addPhase')}
            onAdd={() => design.addPhase(element.id)}
          />
          <AddHere label={t('sheet.addLane')} word={t('sheet.addLane')} onAdd={() => design.addLane()} />
        </span>
      )}
      <ResizeCorner />
    </div>
  )
})

interface LaneProps {
  readonly lane: JourneyLane
  /** That of the steps which nobody in particular takes. */
  readonly common: JourneyLane | undefined
  readonly phases: readonly BandPhase[]
  readonly isNamed: boolean
  readonly firstStepId: string | undefined
}

function Lane({ lane, common, phases, isNamed, firstStepId }: LaneProps) {
  const { t } = useStrings()
  const { design } = usePosterDrawing()
  const { actor, actorId, cells } = lane
  const name = actor?.name ?? actorId ?? t('sheet.commonLane')
  const isToFill = isNamed && actorId === undefined && cells.every(({ steps }) => steps.length === 0)
  return (
    <div className="poster-band__lane" data-to-fill={isToFill || undefined}>
      {isNamed && (
        <span className="poster-band__who" title={name}>
          {name}
          {actor?.outside && <small> {t('sheet.outsideWord')}</small>}
        </span>
      )}
      {phases.map(({ element: phase, at, weight }) => (
        <div key={phase.id} className="poster-band__cell" style={{ flexGrow: weight }}>
          {cells[at]?.steps.map((step) => (
            <JourneyStep key={step.element.id} {...step} isFirst={step.element.id === firstStepId} />
          ))}
          {sharesSteps(lane, common, at) && (
            <small className="poster-band__above">{t('sheet.asAbove')}</small>
          )}
          {design && (
            <AddHere
              label={t('sheet.addStepTo', { phase: phase.name, lane: name })}
              onAdd={() => design.addStep(phase.id, actorId)}
            />
          )}
        </div>
      ))}
    </div>
  )
}

import type { CSSProperties } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import {
  type JourneyLane,
  type JourneyStep,
  type SheetJourney,
  sharesSteps,
} from '#renderer/model/sheets/journeyLanes.ts'

import { ADD_MARK } from '../../poster/posterMarks.ts'
import { useSheetParts } from '../sheetParts.ts'
import { ElementPress } from './ElementPress.tsx'
import { FoldPress } from './FoldPress.tsx'

interface JourneyGridProps {
  readonly journey: SheetJourney
  readonly onNewLane: () => void
}

/** The journey over the names: one line, which unfolds into its phases and lanes. */
export function JourneyGrid({ journey, onNewLane }: JourneyGridProps) {
  const { t } = useStrings()
  const { selection } = useSheetParts()
  const { journeyOpen: isOpen, setJourneyOpen } = selection
  const { element, phases, lanes } = journey
  const { name } = element
  const names = phases.map((phase) => phase.name).join(' · ')
  const steps = lanes.flatMap(({ cells }) => cells.flatMap((cell) => cell.steps)).length
  return (
    <section className="sheet-journey" aria-label={t('sheet.journey')}>
      <header>
        <FoldPress tabbed name={name} isFolded={!isOpen} onFold={() => setJourneyOpen(!isOpen)} />
        <ElementPress element={element} />
        {!isOpen && <span title={names}>{names}</span>}
        <small>
          {t('sheet.journeySum', { phases: phases.length, steps, lanes: Math.max(0, lanes.length - 1) })}
        </small>
      </header>
      {isOpen && <Grid journey={journey} onNewLane={onNewLane} />}
    </section>
  )
}

function Grid({ journey: { element, phases, lanes }, onNewLane }: JourneyGridProps) {
  const { t } = useStrings()
  const { actions, author } = useSheetParts()
  const addPhase = () =>
    author?.made(actions.addElement({ kind: 'step', name: t('sheet.namePhase'), parentId: element.id }))
  return (
    <>
      <div className="sheet-lanes" style={{ '--phases': phases.length } as CSSProperties}>
        <i />
        {phases.map((phase) => (
          <ElementPress key={phase.id} element={phase} heading />
        ))}
        {lanes.map((lane) => (
          <Lane key={lane.actorId ?? ''} lane={lane} phases={phases} common={lanes[0]} />
        ))}
      </div>
      {author && (
        <div className="sheet-adds" {...{ [ADD_MARK]: '' }}>
          <Button
            variant="quiet"
            size="small"
            icon={<AddIcon size={12} />}
            aria-label={t('sheet.addPhaseTo', { name: element.name })}
            onClick={addPhase}
          >
            {t('sheet.addPhase')}
          </Button>
          <Button variant="quiet" size="small" icon={<AddIcon size={12} />} onClick={onNewLane}>
            {t('sheet.addLane')}
          </Button>
        </div>
      )}
    </>
  )
}

interface LaneProps {
  readonly lane: JourneyLane
  readonly phases: SheetJourney['phases']
  readonly common: JourneyLane | undefined
}

function Lane({ lane, phases, common }: LaneProps) {
  const { actor, actorId, cells } = lane
  const { t } = useStrings()
  const { actions, author } = useSheetParts()
  const label = lane === common ? t('sheet.commonLane') : (actor?.name ?? actorId ?? '')
  const addStep = (parentId: string) =>
    author?.made(
      actions.addElement({
        kind: 'step',
        name: t('sheet.nameStep'),
        parentId,
        ...(actorId !== undefined && { lane: actorId }),
      }),
    )
  return (
    <>
      <span className="sheet-lanes__who">
        {label}
        {actor?.outside && <small> {t('sheet.outsideWord')}</small>}
      </span>
      {cells.map(({ phaseId, steps }, at) => (
        <div key={phaseId}>
          {steps.map((step) => (
            <Step key={step.element.id} {...step} />
          ))}
          {sharesSteps(lane, common, at) && <small>{t('sheet.asAbove')}</small>}
          {author && (
            <span className="sheet-row__add" {...{ [ADD_MARK]: '' }}>
              <IconButton
                size="small"
                label={t('sheet.addStepTo', {
                  phase: phases.find(({ id }) => id === phaseId)?.name ?? phaseId,
                  lane: label,
                })}
                onClick={() => addStep(phaseId)}
              >
                <AddIcon size={12} />
              </IconButton>
            </span>
          )}
        </div>
      ))}
    </>
  )
}

function Step({ element, outside }: JourneyStep) {
  const { t } = useStrings()
  return (
    <ElementPress
      element={element}
      outside={outside}
      label={outside ? t('sheet.outsideStep', { name: element.name }) : undefined}
    />
  )
}

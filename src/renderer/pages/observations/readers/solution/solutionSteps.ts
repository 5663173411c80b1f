import type { NextStepProps } from '#renderer/kit/recordPage/NextStep.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { openItems } from '#renderer/model/analysis/solutionGate.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { PHASE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { gateRefusal } from '../../lifecycle/solutionActions.tsx'
import type { ReaderContext } from '../readerContext.ts'
import { move, solutionStanding } from './solutionStanding.ts'

/** One step on for a solution; while its gate is open it is refused, with all that is missing. */
function stepOn(solution: Solution, reader: ReaderContext) {
  const { t, language, decisions, work } = reader
  const { canEdit, gate } = solutionStanding(solution, reader)
  if (!canEdit || !gate) return undefined
  return {
    label: t('solution.moveOn', { state: inSentence(t(PHASE_LABEL[gate.to]), language) }),
    refused: gateRefusal(solution, { experiments: work.experiments, decisions }, t),
    onSelect: () => void move(solution, gate.to, reader),
  }
}

/** What else may follow: one step back, a decision, a plan. */
export function otherSteps(solution: Solution, reader: ReaderContext): MenuEntry[] {
  const { t, language } = reader
  const { back, onDecide, onStartPlan } = solutionStanding(solution, reader)
  const steps: MenuEntry[] = []
  if (back) {
    const state = inSentence(t(PHASE_LABEL[back]), language)
    steps.push({
      label: t('solution.moveBack', { state }),
      onSelect: () => void move(solution, back, reader),
    })
  }
  if (onDecide) steps.push({ label: t('solution.proposeDecision'), onSelect: () => onDecide(solution.id) })
  if (onStartPlan) steps.push({ label: t('solution.startPlan'), onSelect: () => onStartPlan(solution.id) })
  return steps
}

/** The steps of a solution as rows of a menu, set apart from what else can be done with it. */
export function solutionSteps(solution: Solution, reader: ReaderContext): MenuEntry[] {
  const on = stepOn(solution, reader)
  const steps = [...(on ? [on] : []), ...otherSteps(solution, reader)]
  return steps.length > 0 ? [{ line: true }, ...steps] : []
}

/** Asks for the next move of a solution, and says what still holds it back. */
export function solutionGateNext(solution: Solution, reader: ReaderContext): NextStepProps | undefined {
  const on = stepOn(solution, reader)
  const { gate } = solutionStanding(solution, reader)
  if (!on || !gate) return undefined

  const { t } = reader
  const open = openItems(gate)
  return {
    actions: [
      {
        label: on.label,
        primary: true,
        refused: on.refused,
        onPress: on.onSelect,
        dataGuide: 'solution.move',
        testId: 'solution-move',
      },
      ...(open.includes('experimentConfirmed')
        ? [{ label: `${t('solution.waive')}…`, onPress: () => reader.ask.waive(solution) }]
        : []),
    ],
    open: open.length,
  }
}

import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { ExperimentIcon, RootCauseIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import {
  type GateContext,
  type GateItem,
  openItems,
  solutionGate,
} from '#renderer/model/analysis/solutionGate.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { GATE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ACTION_ICON, deleteAction, type RecordAction } from './recordAction.tsx'

interface SolutionSteps {
  /** Neither read only nor dropped. */
  readonly canEdit: boolean
  readonly mayAddress: boolean
  readonly mayPlan: boolean
  readonly mayDrop: boolean
  readonly t: Translate
  readonly onAddress: () => void
  readonly onPlanExperiment: () => void
  readonly onDrop: () => void
  readonly onDelete: () => void
}

export function solutionActions(o: SolutionSteps): RecordAction[] {
  const { t } = o
  if (!o.canEdit) return []

  const actions: RecordAction[] = []
  if (o.mayAddress) {
    actions.push({
      key: 'address',
      icon: <RootCauseIcon size={ACTION_ICON} />,
      label: t('solution.actAddress'),
      tip: t('solution.tipAddress'),
      onClick: o.onAddress,
      primary: true,
      opensDialog: true,
      testId: 'solution-address',
    })
  }
  if (o.mayPlan) {
    actions.push({
      key: 'experiment',
      icon: <ExperimentIcon size={ACTION_ICON} />,
      label: t('solution.actExperiment'),
      tip: t('solution.tipExperiment'),
      onClick: o.onPlanExperiment,
      primary: !o.mayAddress,
      opensDialog: true,
      testId: 'solution-plan-experiment',
      guide: 'solution.planExperiment',
    })
  }
  if (o.mayDrop) {
    actions.push({
      key: 'drop',
      icon: <CloseIcon size={ACTION_ICON} />,
      label: t('solution.actDrop'),
      tip: t('solution.tipDrop'),
      onClick: o.onDrop,
      occasional: true,
      opensDialog: true,
      testId: 'solution-drop',
    })
  }
  return [...actions, deleteAction({ tip: 'solution.tipDelete', t, onClick: o.onDelete })]
}

/** What the gate of a solution asks for. Where nothing was tried before, nobody can say why it works this time. */
export function gateWord(item: GateItem, { attempts }: Solution): string {
  return item === 'whyNow' && attempts.length === 0 ? 'solution.gateWhyNowNoneKnown' : GATE_LABEL[item]
}

/** Why a solution cannot go on yet: everything that its gate still asks for. */
export function gateRefusal(solution: Solution, context: GateContext, t: Translate): string | undefined {
  const gate = solutionGate(solution, context)
  const open = gate ? openItems(gate) : []
  if (open.length === 0) return undefined
  return t('solution.gateRefused', { items: open.map((item) => t(gateWord(item, solution))).join(', ') })
}

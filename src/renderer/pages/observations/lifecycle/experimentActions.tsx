import {
  BackIcon,
  CheckIcon,
  CloseIcon,
  ForwardIcon,
  MinusIcon,
  UndoIcon,
} from '#renderer/kit/icons/ActIcons.tsx'
import { experimentMovesFrom, isConcluded } from '#renderer/model/analysis/experiments.ts'
import type { ExperimentOutcome } from '#renderer/model/kinds/experiment.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ACTION_ICON, type RecordAction } from './recordAction.tsx'

interface Move {
  readonly icon: RecordAction['icon']
  readonly label: string
  readonly tip: string
}

const START: Move = {
  icon: <ForwardIcon size={ACTION_ICON} />,
  label: 'solution.actStart',
  tip: 'solution.tipStart',
}
const REOPEN: Move = {
  icon: <UndoIcon size={ACTION_ICON} />,
  label: 'solution.actReopen',
  tip: 'solution.tipReopen',
}

const MOVES: Readonly<Record<Exclude<ExperimentOutcome, 'running'>, Move>> = {
  planned: {
    icon: <BackIcon size={ACTION_ICON} />,
    label: 'solution.actUnstart',
    tip: 'solution.tipUnstart',
  },
  confirmed: {
    icon: <CheckIcon size={ACTION_ICON} />,
    label: 'solution.actConfirm',
    tip: 'solution.tipConfirm',
  },
  refuted: { icon: <CloseIcon size={ACTION_ICON} />, label: 'solution.actRefute', tip: 'solution.tipRefute' },
  inconclusive: {
    icon: <MinusIcon size={ACTION_ICON} />,
    label: 'solution.actInconclusive',
    tip: 'solution.tipInconclusive',
  },
}

function moveOf(from: ExperimentOutcome, to: ExperimentOutcome): Move {
  if (to !== 'running') return MOVES[to]
  return isConcluded(from) ? REOPEN : START
}

/** Where an experiment may go next. Whatever concludes or reopens it asks first. */
export function experimentMoveActions(
  from: ExperimentOutcome,
  t: Translate,
  onMove: (to: ExperimentOutcome) => void,
): RecordAction[] {
  return experimentMovesFrom(from).map((to) => {
    const { icon, label, tip } = moveOf(from, to)
    return {
      key: to,
      icon,
      label: t(label),
      tip: t(tip),
      onClick: () => onMove(to),
      primary: from === 'planned',
      opensDialog: isConcluded(to) || isConcluded(from),
      testId: `experiment-outcome-${to}`,
    }
  })
}

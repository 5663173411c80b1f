import type { Decision, DecisionStatus } from '#renderer/model/kinds/decision.ts'

import { AcceptDialog } from './AcceptDialog.tsx'
import { DeleteDecisionDialog } from './DeleteDecisionDialog.tsx'
import type { MoveDialogProps } from './moveDialog.ts'
import { RejectDialog } from './RejectDialog.tsx'
import { SupersedeDialog } from './SupersedeDialog.tsx'

interface DecisionQuestionProps extends MoveDialogProps {
  readonly to: DecisionStatus | 'deleted'
  /** Begins the decision that is to take the place of this one. */
  readonly onWriteReplacement: (replaced: Decision) => void
}

/** Asks before a decision is accepted, ended, replaced or deleted. */
export function DecisionQuestion({ to, onWriteReplacement, ...question }: DecisionQuestionProps) {
  if (to === 'accepted') return <AcceptDialog {...question} />
  if (to === 'rejected') return <RejectDialog {...question} />
  if (to === 'deleted') return <DeleteDecisionDialog {...question} />
  return <SupersedeDialog {...question} onWriteReplacement={() => onWriteReplacement(question.decision)} />
}

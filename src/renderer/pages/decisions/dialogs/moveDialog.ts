import type { AdrGateItem } from '#renderer/model/decisions/adrGate.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { adrMovesFrom, STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import type { Decision, DecisionStatus } from '#renderer/model/kinds/decision.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { DecisionMoves } from '../useDecisionMoves.ts'

/** What each question before a move is given. It closes only once the move has landed. */
export interface MoveDialogProps {
  /** As it stands now. */
  readonly decision: Decision
  /** All decisions of the scope. */
  readonly list: readonly Decision[]
  readonly moves: DecisionMoves
  readonly onClose: () => void
}

export const titled = ({ number, title }: Pick<Decision, 'number' | 'title'>): string =>
  `${formatAdrNumber(number)} ${title}`

/** Why the move can't be made: others may have moved the decision on, or changed what it says. */
export function moveRefusal(
  { status }: Decision,
  to: DecisionStatus,
  open: readonly AdrGateItem[],
  t: Translate,
): string | undefined {
  if (!adrMovesFrom(status).includes(to)) return t('adr.movedOn', { status: t(STATUS_LABEL[status]) })
  return open.length > 0 ? t('kit.next.holds', { count: open.length }) : undefined
}

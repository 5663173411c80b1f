import type { Decision, DecisionStatus } from '../kinds/decision.ts'

export const STATUS_LABEL: { readonly [status in DecisionStatus]: string } = {
  proposed: 'adr.statusProposed',
  reviewing: 'adr.statusReviewing',
  accepted: 'adr.statusAccepted',
  rejected: 'adr.statusRejected',
  superseded: 'adr.statusSuperseded',
}

/** In the order in which lists group decisions. */
export const STANDINGS = ['open', 'inForce', 'ended'] as const

export type DecisionStanding = (typeof STANDINGS)[number]

export const STANDING_LABEL: { readonly [standing in DecisionStanding]: string } = {
  open: 'adr.groupOpen',
  inForce: 'adr.groupInForce',
  ended: 'adr.groupEnded',
}

const STANDING: { readonly [status in DecisionStatus]: DecisionStanding } = {
  proposed: 'open',
  reviewing: 'open',
  accepted: 'inForce',
  rejected: 'ended',
  superseded: 'ended',
}

const MOVES: { readonly [status in DecisionStatus]: readonly DecisionStatus[] } = {
  proposed: ['reviewing', 'rejected'],
  reviewing: ['accepted', 'rejected', 'proposed'],
  accepted: ['superseded'],
  rejected: [],
  superseded: [],
}

export function decisionStanding(status: DecisionStatus): DecisionStanding {
  return STANDING[status]
}

export function adrMovesFrom(status: DecisionStatus): readonly DecisionStatus[] {
  return MOVES[status]
}

/** Whether its words and its signers stay as they are: from then on it can only be replaced. */
export function isAdrLocked({ status }: Pick<Decision, 'status'>): boolean {
  return decisionStanding(status) !== 'open'
}

/** A locked decision stays, so that its number is never given again. */
export function isAdrDeletable(decision: Pick<Decision, 'status'>): boolean {
  return !isAdrLocked(decision)
}

import type { Decision, DecisionStatus } from '../kinds/decision.ts'
import { asNamed, type Canonical } from '../kinds/holders.ts'
import { isBlankRef, sameRef } from '../kinds/personReference.ts'
import { type BodyItem, bodyItems } from './decisionSections.ts'

type AdrFieldItem = 'approved' | 'predecessors' | 'reason' | 'rejection' | 'successor'
export type AdrGateItem = BodyItem | AdrFieldItem

/** What must hold before a decision moves on to a status. */
export interface AdrGate {
  readonly items: readonly { readonly item: AdrGateItem; readonly ok: boolean }[]
}

/** `list` holds all decisions of the scope. */
export function adrGate(
  decision: Decision,
  to: DecisionStatus,
  { list }: { readonly list: readonly Decision[] },
): AdrGate {
  const fields = adrFieldItems(decision, to, list)
  return { items: to === 'accepted' ? [...bodyItems(decision.body), ...fields] : fields }
}

export function adrOpenItems({ items }: AdrGate): AdrGateItem[] {
  return items.flatMap(({ item, ok }) => (ok ? [] : [item]))
}

/** What the fields of a decision must say for the move. */
function adrFieldItems(
  decision: Decision,
  to: DecisionStatus,
  list: readonly Decision[],
): readonly { readonly item: AdrFieldItem; readonly ok: boolean }[] {
  const { id, supersedes = [], supersededBy } = decision
  const isAccepted = (other: string) =>
    other !== id && list.some((each) => each.id === other && each.status === 'accepted')
  const isRejected = verdictsIn(decision).includes('rejected')
  const hasReason = Boolean(decision.reason?.trim())

  switch (to) {
    case 'accepted':
      return [
        { item: 'approved', ok: verdictsIn(decision).includes('approved') && !isRejected },
        ...(supersedes.length > 0
          ? [{ item: 'predecessors', ok: supersedes.every(isAccepted) } as const]
          : []),
      ]
    case 'rejected':
      return decision.status === 'proposed'
        ? [{ item: 'reason', ok: hasReason }]
        : [{ item: 'rejection', ok: hasReason || isRejected }]
    case 'superseded':
      return [{ item: 'successor', ok: supersededBy !== undefined && isAccepted(supersededBy) }]
    case 'proposed':
    case 'reviewing':
      return []
  }
}

/** Whether nobody but its proposer approved it, which is allowed and worth a warning. */
export function selfAccepted(
  { proposedBy, signers }: Pick<Decision, 'proposedBy' | 'signers'>,
  canonical: Canonical = asNamed,
): boolean {
  const approving = signers.filter(({ name, verdict }) => !isBlankRef(name) && verdict === 'approved')
  return approving.length > 0 && approving.every(({ name }) => sameRef(name, proposedBy, canonical))
}

/** Whether what replaced it is gone or was never accepted. */
export function supersededByUnaccepted(
  { status, supersededBy }: Pick<Decision, 'status' | 'supersededBy'>,
  list: readonly Pick<Decision, 'id' | 'status'>[],
): boolean {
  if (status !== 'superseded') return false
  const successor = list.find(({ id }) => id === supersededBy)
  return successor?.status !== 'accepted' && successor?.status !== 'superseded'
}

/** A signer without a name has said nothing. */
function verdictsIn({ signers }: Pick<Decision, 'signers'>) {
  return signers.flatMap(({ name, verdict }) => (isBlankRef(name) || !verdict ? [] : [verdict]))
}

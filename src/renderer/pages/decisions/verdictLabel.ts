import type { Signer } from '#renderer/model/kinds/decision.ts'

export type Verdict = NonNullable<Signer['verdict']> | 'pending'

export const VERDICT_LABEL: Readonly<Record<Verdict, string>> = {
  pending: 'adr.verdictPending',
  approved: 'adr.verdictApproved',
  rejected: 'adr.verdictRejected',
}

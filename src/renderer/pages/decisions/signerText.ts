import type { Decision, Signer } from '#renderer/model/kinds/decision.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'

type Names = Pick<PersonNames, 'text'>

/** Whoever signed keeps the name they bore then. */
export function signerText({ name, signedAs }: Signer, names: Names): string {
  return signedAs ?? names.text(name)
}

export function proposerText({ proposedBy, proposedAs }: Decision, names: Names): string {
  return proposedAs ?? names.text(proposedBy)
}

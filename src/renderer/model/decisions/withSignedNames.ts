import { given } from '#shared/given.ts'

import type { Decision, Signer } from '../kinds/decision.ts'
import { personIdOf } from '../kinds/personReference.ts'

/** The name that a person of the register signs with now; nothing for somebody who was forgotten. */
export type NameOf = (person: string) => string | undefined

/**
 * Writes down under which names a decision is signed, so that a person who is renamed or forgotten later has
 * signed as they were called. A name stays as long as the day of the verdict does.
 */
export function withSignedNames(before: Decision | undefined, after: Decision, nameOf: NameOf): Decision {
  const signers = after.signers.map((signer) =>
    given({ ...signer, signedAs: signedAs(signer, before?.signers ?? [], nameOf) }),
  )
  return given({ ...after, signers, proposedAs: proposedAs(before, after, nameOf) })
}

function signedAs(signer: Signer, before: readonly Signer[], nameOf: NameOf): string | undefined {
  const person = personIdOf(signer.name)
  if (person === undefined || !signer.verdict) return undefined

  const signed = before.find(
    (held) =>
      personIdOf(held.name) === person &&
      held.verdict !== undefined &&
      held.signedAt === signer.signedAt &&
      held.signedAs !== undefined,
  )
  return signed?.signedAs ?? nameOf(person)
}

function proposedAs(before: Decision | undefined, after: Decision, nameOf: NameOf): string | undefined {
  const person = personIdOf(after.proposedBy)
  if (person === undefined || !after.signers.some(({ verdict }) => verdict)) return undefined

  const isSame = personIdOf(before?.proposedBy) === person
  return (isSame ? before?.proposedAs : undefined) ?? nameOf(person)
}

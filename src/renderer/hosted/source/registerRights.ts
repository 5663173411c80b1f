import type { SourcePeople } from '#renderer/shell/sources/providerParts.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'

import type { HostedPeople } from '../repositories/hostedPeople.ts'

/** What the register last said to this person of its entries, and of what they may do with them. */
export function registerRights(
  { here, recorder }: Pick<HostedPeople, 'here' | 'recorder'>,
  you: () => HostedPerson | null,
): Pick<Required<SourcePeople>, 'held' | 'linked' | 'may' | 'recorder' | 'withheld'> {
  const named = (field: 'held' | 'linked' | 'withheld') => (person: string) =>
    listIn(recordOf(here())[field], textIn).includes(person)
  return {
    // A register that says nothing of it decides when it is asked for the change.
    may(action) {
      const { may } = recordOf(here())
      return !Array.isArray(may) || may.includes(action)
    },
    withheld: named('withheld'),
    held: named('held'),
    linked: named('linked'),
    recorder(account) {
      const known = recorder(account)
      const { account: own, name } = you() ?? {}
      // The register names those who have recorded something, and this may be their first record.
      return account === own ? given({ name, ...known }) : known
    },
  }
}

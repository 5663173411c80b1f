import type { SourcePeople } from '#renderer/shell/sources/providerParts.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'

import type { HostedPeople } from '../repositories/hostedPeople.ts'

/** What the register last said to this person of its entries, and of what they may do with them. */
export function registerRights({
  here,
  recorder,
}: Pick<HostedPeople, 'here' | 'recorder'>): Pick<
  Required<SourcePeople>,
  'held' | 'linked' | 'may' | 'recorder' | 'withheld'
> {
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
    recorder,
  }
}

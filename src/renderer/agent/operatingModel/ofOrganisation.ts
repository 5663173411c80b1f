import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { ChangeCall, Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { atOrganisation } from '../writes/atOrganisation.ts'
import { freshId } from '../writes/freshId.ts'
import { type OperatingModel, operatingModelIn } from '../writes/operatingModelSeen.ts'

type List = 'responsibilities' | 'roles' | 'unitTypes'

/** A change of the operating model, where the open scope is the one that keeps it. */
export function ofOrganisation<Args>(
  change: (args: Args, operating: OperatingModel, view: WriteView) => Prepared | AgentAnswer,
): ChangeCall<Args> {
  return {
    change: (args, view) =>
      atOrganisation(view) ?? change(args, operatingModelIn(storedForm(view.model)), view),
  }
}

/** An id that no record of the operating model has. */
export function operatingId(
  prefix: string,
  { unitTypes, roles, responsibilities }: OperatingModel,
  view: WriteView,
): string {
  const taken = new Set([...unitTypes, ...roles, ...responsibilities].map(({ id }) => id))
  return freshId(prefix, view, (id) => taken.has(id))
}

/** The operating model with a record as it will be, new or changed. */
export function withRecord<L extends List>(
  operating: OperatingModel,
  list: L,
  record: OperatingModel[L][number],
): OperatingModel {
  const held: readonly { readonly id: string }[] = operating[list]
  const isHeld = held.some(({ id }) => id === record.id)
  const next = isHeld ? held.map((each) => (each.id === record.id ? record : each)) : [...held, record]
  return { ...operating, [list]: next }
}

interface Followed {
  readonly successors?: readonly string[] | undefined
}

/** What follows a record when it ends. */
export function successorsPatch(
  asked: readonly string[] | null | undefined,
  ownId: string,
  records: readonly { readonly id: string }[],
): Followed | AgentRefusal {
  if (asked === undefined) return {}
  const successors = [...new Set(asked)]
  if (successors.includes(ownId)) return refused('agent.badArguments', 'nothing follows itself')
  const unknown = successors.find((id) => !records.some((record) => record.id === id))
  if (unknown !== undefined) return refused('agent.unknownId', `successors: ${unknown}`)
  return { successors: successors.length > 0 ? successors : undefined }
}

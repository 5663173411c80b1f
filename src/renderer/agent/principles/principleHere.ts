import { type Patch, patched } from '#renderer/model/commands/recordChanges.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import { principlesOf } from '#renderer/model/kinds/workingModel.ts'
import { isStanding, sharpens } from '#renderer/model/principles/principleRefusal.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'

/** A principle that the open scope keeps. One that another has absorbed is history. */
export function principleHere(id: string | null, { model }: WriteView): Principle | AgentRefusal {
  const principle = recordNamed('principle', id, (said) => principlesOf(model).get(said))
  return 'refusal' in principle || isStanding(principle)
    ? principle
    : refused('agent.unknownId', `principle ${id} was merged into ${principle.mergedInto}`)
}

/** The change, with the reason for it where it gives an accepted principle other words. */
export function withNote(
  held: Principle,
  patch: Patch<Principle>,
  note: string | null | undefined,
  { today: on }: WriteView,
): Patch<Principle> {
  const why = note?.trim()
  if (!why || !sharpens(held, patched(held, patch).record)) return patch
  return { ...patch, sharpened: [...(held.sharpened ?? []), { on, note: why }] }
}

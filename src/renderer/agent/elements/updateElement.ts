import { tileLeft } from '#renderer/model/boards/boardCommands.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { patched } from '#renderer/model/commands/recordChanges.ts'
import { writesFixedFields } from '#renderer/model/elements/standIns.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { elementPatch, isRefused } from './elementPatch.ts'
import { misplaced } from './misplaced.ts'
import { ownerHint } from './ownerHint.ts'

export function updateElement(
  { id, ...fields }: CallArguments<'element.update'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { model, tree } = view
  const held = model.elements.get(id ?? '')
  if (!held) return notHere(id, view)
  const patch = elementPatch(fields, held, view)
  if (isRefused(patch)) return patch
  if (writesFixedFields(held, patch)) {
    return refused('check.ownedElsewhere', tree.index().lookup(held.id)?.master ?? held.ref)
  }

  const update = { type: 'element.update', id: held.id, patch }
  const isMoved = Object.hasOwn(patch, 'parentId')
  const tiles = isMoved ? tileLeft(model, held.id) : []
  return prepared(tiles.length > 0 ? transaction([update, ...tiles]) : update, {
    id,
    changed: Object.keys(patch),
    ...ownerHint(held, patch, view),
    ...(isMoved && misplaced(patched(held, patch).record, view)),
  })
}

function notHere(id: string | null, view: WriteView): AgentRefusal {
  const kept = view.tree
    .index()
    .units()
    .find(({ unit }) => unit.id === id)
  if (!kept || kept.scope === view.scope) return elementNotHere(id, view)
  return refused(
    'agent.scopeNotOpen',
    `unit ${id} is kept in ${scopeSaid(kept.scope)}: it is changed there, its parent too`,
  )
}

import { childrenOf } from '#renderer/model/elements/childrenOf.ts'
import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import { tried } from '../calls/landCommand.ts'
import { takesDraft } from '../screen/draftOpen.ts'
import type { AgentSession } from '../session/agentSession.ts'
import type { AgentShell } from '../session/agentShell.ts'
import type { WriteView } from '../session/toolView.ts'
import { unitRemoval } from '../units/unitRemoval.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'

type Asked = CallArguments<'element.remove'>

export function removeElement(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const { model } = view
  const element = model.elements.get(args.id ?? '')
  if (!element) return elementNotHere(args.id, view)
  const { id, name } = element

  const removal = unitRemoval(args, view)
  if (removal && 'refusal' in removal) return removal
  if (removal && removal.others.size > 0) {
    return refused(
      'agent.scopeNotOpen',
      `removing ${name} changes ${scopesSaid(removal.others)} as well; call element.remove on its own, not inside a batch`,
    )
  }
  if (removal) return prepared(removal.open, removal.answer)
  if (args.units) return wrong(`${name} is not a unit kept here: units says where a unit's units go`)

  if (deletionRefusal(storedForm(model), [id])) {
    const components = childrenOf(model.elements, id).filter(({ kind }) => kind === 'component')
    const named = components.map((each) => `${each.name} (${each.id})`).join(', ')
    return wrong(`${name} holds components, which are removed or moved first: ${named}`)
  }
  return prepared({ type: 'element.delete', id }, { id, name, removed: true })
}

/** The removal of a unit that other scopes name too lands in all of them, or in none. */
export function removeUnitAcross(
  args: Asked,
  view: WriteView,
  session: AgentSession,
  shell?: AgentShell,
): AgentAnswer | Promise<AgentAnswer> | undefined {
  const removal = unitRemoval(args, view)
  if (!removal || 'refusal' in removal || removal.others.size === 0) return undefined
  if (session.inScript) {
    return refused(
      'agent.notInScript',
      `removing this unit also writes ${scopesSaid(removal.others)}, and a script tries one scope at a time: use the plain tool, or call`,
    )
  }
  if (!session.landInScopes) return undefined
  const open = tried(view.model, removal.open)
  if ('refusal' in open) return open
  const refusal = takesDraft(open.model, session, shell)
  if (refusal) return refusal
  const steps = new Map([...removal.others, [view.scope, [removal.open]]])
  return session.landInScopes(steps).then((landed) => {
    if (landed.ok) return json({ ...removal.answer, ...(landed.unsaved && { unsaved: true }) })
    const { reason, scope } = landed
    const isClosed = reason === 'shell.scopeReadOnly' || reason === 'readOnly'
    const where = scope === undefined ? '' : ` in ${scopeSaid(scope)}`
    return refused(isClosed ? 'agent.readOnly' : 'agent.conflict', `${reason}${where}: nothing was removed`)
  })
}

function scopesSaid(scopes: ReadonlyMap<string, unknown>): string {
  return [...scopes.keys()].map(scopeSaid).join(', ')
}

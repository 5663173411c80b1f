import type { Element } from '#renderer/model/kinds/element.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { ReadView } from '../session/toolView.ts'
import { recordNamed } from './recordNamed.ts'
import { scopeSaid } from './scopeSaid.ts'

const BROUGHT_IN: ReadonlyMap<string, string> = new Map([
  ['function', 'take it up with function.claim'],
  ['platform', 'use it with technology.use'],
  ['platformService', 'use it with technology.use'],
])
const BY_A_PERSON = 'ask the person to bring it onto the board, by Add and then “Use what there is already”'

/** An element of the scope. One that another scope keeps would otherwise be added a second time. */
export function elementHere(
  said: string | null,
  { model, tree }: Pick<ReadView, 'model' | 'tree'>,
): Element | AgentRefusal {
  const held = recordNamed('element', said, (id) => model.elements.get(id))
  const known = 'refusal' in held && said ? tree.index().lookup(said) : undefined
  if (known?.master === undefined) return held
  const how = BROUGHT_IN.get(known.kind) ?? BY_A_PERSON
  return refused(
    'agent.unknownId',
    `element ${said} is kept in ${scopeSaid(known.master)}, and is not here yet: do not add it again, but ${how}`,
  )
}

import { newBoard } from '#renderer/model/boards/newBoard.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodeAt } from '#renderer/model/repositories/readScopes.ts'
import { seedSheet } from '#renderer/model/sheets/seedSheet.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { FILED_AS } from '#shared/protocol/serverRules.ts'

import type { Organisation } from '../organisation/organisation.ts'
import { practiceScopeOf } from '../organisation/practiceScopes.ts'

/** Gives somebody a scope of their own with enough in it to try everything out on. */
export async function openPractice(
  { scopesFor }: Pick<Organisation, 'scopesFor'>,
  person: HostedPerson,
): Promise<void> {
  const address = practiceScopeOf(person)
  // Nobody earns anything by what the server has made for them.
  const scopes = scopesFor({
    name: FILED_AS,
    role: 'viewer',
    grants: [{ scope: address, role: 'contributor' }],
  })
  if (nodeAt((await scopes.tree()).root, address)) return
  await ensureScope(scopes, address, { name: FILED_AS })
  await changeScope(scopes, address, () => practiceWork(address))
}

function practiceWork(scope: string): readonly Command[] {
  const one = (id: string, kind: Element['kind'], name: string, more: Partial<Element> = {}): Element => ({
    id: `${scope}-${id}`,
    kind,
    name,
    lifecycle: 'live',
    ...more,
  })
  const [orders, stock] = [
    one('orders', 'application', 'Order desk'),
    one('stock', 'application', 'Stock list'),
  ]
  const elements = [
    orders,
    stock,
    one('parcels', 'application', 'Parcel tracking', { outside: true }),
    one('sign-in', 'platformService', 'One sign-in'),
    one('send', 'function', 'Send what was ordered'),
  ]
  const board = newBoard({}, { id: `${scope}-board`, name: 'Orders today' })
  const drawn = {
    ...board,
    members: [{ id: orders.id }, { id: stock.id }],
    geometry: {
      nodes: [
        { id: orders.id, x: 560, y: 160 },
        { id: stock.id, x: 1180, y: 160 },
      ],
    },
  }
  const sheet = seedSheet(elements, { id: `${scope}-sheet`, name: 'What we do' })
  const cause: Cause = {
    id: `${scope}-cause`,
    number: 1,
    title: 'The stock list is read once a day',
    state: 'assumed',
    root: true,
    body: '',
    explains: [],
  }
  /** An experiment is planned on what was worked out already. */
  const solution: Solution = {
    id: `${scope}-solution`,
    number: 1,
    title: 'Read the stock with each order',
    state: 'shaped',
    addresses: [{ id: cause.id, strength: 'strong' }],
    benefit: 'medium',
    cost: 'small',
    validatedWith: ['Warehouse'],
    attempts: [],
    noneKnown: true,
    body: '',
    history: [],
  }
  return [
    { type: 'cause.add', cause },
    { type: 'solution.add', solution },
    ...elements.map((element) => ({ type: 'element.create', element })),
    ...[drawn, sheet].map((diagram) => ({ type: 'diagram.create', diagram: toDiagram(diagram) })),
  ]
}

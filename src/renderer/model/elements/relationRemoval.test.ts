import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { removeContainerDiagram } from '../boards/containerBoards.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import { fromArrays, storedForm } from '../kinds/workingModel.ts'
import { landingRow } from './landings.ts'

const element = (id: string, kind: Element['kind'], parentId?: string): Element => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...(parentId && { parentId }),
})
const orders: Relation = { id: 'orders', type: 'flow', sourceId: 'shop', targetId: 'crm', protocol: 'REST' }
const model = fromArrays({
  name: 'Sales',
  elements: [
    element('shop', 'application'),
    element('crm', 'application'),
    element('web', 'component', 'shop'),
  ],
  relations: [orders],
  diagrams: [
    {
      id: 'inside',
      kind: 'container',
      name: 'Shop',
      applicationElementId: 'shop',
      members: [{ id: 'shop' }, { id: 'web' }, { id: 'crm' }],
      geometry: { nodes: [] },
    },
  ],
})
const relation = landingRow(orders, { id: 'landed', subjectId: 'shop', containerId: 'web' })
const landed = landsAndReturns(model, { type: 'relation.create', relation })

test.each([
  { way: 'its line goes back to the boundary', command: { type: 'relation.delete', id: 'landed' } },
  { way: 'the container is deleted', command: { type: 'element.delete', id: 'web' } },
  { way: 'the inside is removed', command: removeContainerDiagram(storedForm(landed), 'inside')! },
])('an interface says its protocol again once $way', ({ command }) => {
  expect(landsAndReturns(landed, command).relations.get('orders')?.protocol).toBe('REST')
})

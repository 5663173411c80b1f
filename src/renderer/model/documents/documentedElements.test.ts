import { expect, test } from 'vitest'

import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { toDiagram } from '../kinds/workingBoard.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { documentedElements } from './documentedElements.ts'

const element = (id: string, kind: Element['kind'], ref?: string): Element => ({
  id,
  kind,
  name: id.toUpperCase(),
  lifecycle: 'live',
  ...(ref && { ref }),
})
const model = fromArrays({
  name: 'Sales',
  relations: [{ id: 'does', type: 'assigned', sourceId: 'desk', targetId: 'sell' }],
  diagrams: [],
  elements: [
    element('team', 'actor'),
    element('guest', 'actor', 'hr'),
    element('erp', 'application'),
    element('crm', 'application'),
    element('block', 'buildingBlock'),
    { ...element('desk', 'actor'), unitTypeId: 'squad' },
    { ...element('idle', 'actor'), unitTypeId: 'squad' },
  ],
})
const area = { x: 0, y: 0, width: 1, height: 1 }
const links = [{ shapeId: '2', elementId: 'erp', area }]

test.each<[string, Partial<StoredDiagram> | undefined, string[][]]>([
  [
    'no view',
    undefined,
    [
      ['crm', 'erp'],
      ['desk', 'idle', 'team'],
    ],
  ],
  ['a chart', { kind: 'chart' }, [['desk', 'guest', 'idle', 'team']]],
  ['a sheet, without the units that do nothing,', { kind: 'sheet' }, [['desk', 'guest', 'team']]],
  [
    'a board',
    { kind: 'layer7', members: [{ id: 'guest' }, { id: 'crm' }, { id: 'block' }] },
    [['crm'], ['guest']],
  ],
  ['a drawing', { kind: 'drawing', drawing: { xml: '', links } }, [['erp']]],
])('beside %s the documentation of what it shows is listed', (_, view, ids) => {
  const shown = view && toDiagram({ id: 'v', name: 'V', kind: 'map', members: [], ...view })
  const groups = documentedElements(model, shown)
  expect(groups.map(({ elements }) => elements.map(({ id }) => id))).toEqual(ids)
})

/*
 * Tells apart two ties between a drawing and an element: being about it, through `elementId`, and
 * holding a shape that links to it. Drawing `a` has the first tie to `crm` and `b` the second,
 * while `c` is left out because it is a map.
 */
import { expect, test } from 'vitest'

import type { StoredDiagram } from '../kinds/diagram.ts'
import { drawingsPointingAt } from './drawingsPointingAt.ts'
import { drawingPictureAddresses, drawingsAnchoredTo } from './drawingViews.ts'

const view = (id: string, more: Partial<StoredDiagram>): StoredDiagram => ({
  id,
  name: id.toUpperCase(),
  kind: 'drawing',
  members: [],
  ...more,
})

test('drawings tell the element that they are about, and the pictures that they need', () => {
  const drawing = { xml: '', links: [] }
  const links = [{ shapeId: '2', elementId: 'crm', area: { x: 0, y: 0, width: 9, height: 9 } }]
  const views = [
    view('a', { elementId: 'crm', drawing }),
    view('b', { elementId: 'erp', drawing: { ...drawing, picture: 'sha256:b', links } }),
    view('c', { elementId: 'crm', kind: 'map' }),
  ]
  expect(drawingsAnchoredTo(views, 'crm')).toEqual([{ id: 'a', name: 'A' }])
  expect(drawingsPointingAt(views, 'crm')).toEqual([{ id: 'b', name: 'B' }])
  expect(drawingPictureAddresses(views)).toEqual(['sha256:b'])
})

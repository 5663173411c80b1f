import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { diagramWithRoutes } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { diagramWithLivePlacements } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { routeDiagramEdges } from './boardRouting.ts'
import { useDragRoutePreview } from './useDragRoutePreview.ts'

const model = {
  elements: ['a', 'b', 'c'].map((id) => ({ id, kind: 'application', name: id })),
  relations: [{ id: 'a b', type: 'flow', sourceId: 'a', targetId: 'b' }],
  diagrams: [],
} as unknown as StoredModel
const stored: StoredDiagram = {
  id: 'board',
  kind: 'layer7',
  name: 'Board',
  members: [{ id: 'a' }, { id: 'b' }, { id: 'c' }],
  geometry: {
    nodes: [
      { id: 'a', x: 0, y: 0 },
      { id: 'b', x: 800, y: 0 },
      { id: 'c', x: 400, y: 600 },
    ],
  },
}
const inBetween = [{ id: 'c', x: 400, y: 0 }]

const previewOn = (enabled = true) =>
  renderHook((diagram: StoredDiagram) => useDragRoutePreview({ model, diagram, enabled }), {
    initialProps: stored,
  })

test('lines run around a dragged card, until the stored routes draw the same', async () => {
  const { result, rerender } = previewOn()
  act(() => result.current.onDragPositions(inBetween))
  await waitFor(() => expect(result.current.previewRoutes?.get('a b')?.waypoints.length).toBeGreaterThan(0))

  act(() => result.current.endDrag(inBetween))
  const dropped = diagramWithLivePlacements(stored, inBetween)
  rerender(dropped)
  expect(result.current.previewRoutes).toBeDefined()
  const { edgeRoutes } = await routeDiagramEdges({ model, diagram: dropped })
  rerender(diagramWithRoutes(dropped, edgeRoutes))
  expect(result.current.previewRoutes).toBeUndefined()
})

test('a preview that no stored route follows goes after a while, and at once when the card was only copied', async () => {
  const { result } = previewOn()
  const drag = async () => {
    act(() => result.current.onDragPositions(inBetween))
    await waitFor(() => expect(result.current.previewRoutes).toBeDefined())
  }
  await drag()
  act(() => result.current.endDrag(inBetween, false))
  expect(result.current.previewRoutes).toBeUndefined()

  await drag()
  vi.useFakeTimers()
  act(() => result.current.endDrag())
  expect(result.current.previewRoutes).toBeDefined()
  act(() => void vi.advanceTimersByTime(3000))
  expect(result.current.previewRoutes).toBeUndefined()
})

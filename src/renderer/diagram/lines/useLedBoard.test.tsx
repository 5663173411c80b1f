import { waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'

import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

const ids = ['alpha', 'beta', 'gamma']

test('a line behind a card is led around it on the screen alone, also one of a day that is only looked at', async () => {
  const open = await openBoardEditor({
    board: 'board',
    model: {
      elements: ids.map((id) => element(id, 'application')),
      relations: [flow('later', 'gamma', 'alpha', { validFrom: '2090-01-01' })],
      diagrams: [
        landscape('board', {
          members: ids.map((id) => ({ id })),
          geometry: { nodes: ids.map((id, i) => ({ id, x: 400, y: 200 + i * 200 })) },
        }),
      ],
    },
  })
  const { kept } = open.editor
  const bendsOf = (id: string) => routeFor(open.editor.diagram, id)?.waypoints.length ?? 0

  const line = await open.act(({ state }) => state.actions.connect('alpha', 'gamma'))
  await waitFor(() => expect(bendsOf(line!)).toBeGreaterThan(0))
  expect(bendsOf('later')).toBe(0)
  await open.act(({ viewing }) => viewing.show('board', '2090-02-01'))
  await waitFor(() => expect(bendsOf('later')).toBeGreaterThan(0))

  expect(open.editor.kept).toBe(kept)
  expect(open.scope.session.history()).toHaveLength(1)
})

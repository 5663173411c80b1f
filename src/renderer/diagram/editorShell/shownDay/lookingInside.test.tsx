import { waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'

import { element, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openBoardEditor } from '../../../../../test/drivers/openEditor.tsx'

test('whoever goes inside an application while they look at another day changes nothing', async () => {
  const open = await openBoardEditor({
    board: 'map',
    model: {
      elements: [element('shop', 'application'), element('web', 'component', { parentId: 'shop' })],
      relations: [],
      diagrams: [
        landscape('map', { members: [{ id: 'shop', zone: 'landscape' }] }),
        landscape('inside', {
          kind: 'container',
          applicationElementId: 'shop',
          members: [{ id: 'shop' }, { id: 'web' }],
          geometry: { nodes: [], needsLayout: true },
        }),
      ],
    },
  })
  const before = open.editor.state.model
  await open.act(({ viewing }) => viewing.show('map', '2030-01-01'))
  await open.act(({ showView }) => showView('inside'))
  await waitFor(() => expect(open.editor.layout.shown).not.toBe(open.editor.kept))
  expect(open.editor.state.model.diagrams[1]).toBe(before.diagrams[1])
})

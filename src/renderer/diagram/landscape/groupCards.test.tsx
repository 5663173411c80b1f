import { expect, test } from 'vitest'

import { element, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

import { groupCards } from './groupCards.ts'

test('a domain group that is made of chosen cards holds no others', async () => {
  const ids = ['shop', 'ledger', 'orders']
  const opened = await openBoardEditor({
    board: 'map',
    model: {
      elements: ids.map((id) => element(id, 'application')),
      diagrams: [
        landscape('map', {
          members: ids.map((id) => ({ id })),
          // The ledger stands between the two that are chosen.
          geometry: { nodes: ids.map((id, at) => ({ id, x: 400 + 220 * at, y: 300 })) },
        }),
      ],
    },
  })
  await opened.act((editor) => groupCards(editor, ['shop', 'orders'], (key) => key))
  const { groups, members } = opened.editor.state.model.diagrams[0]!
  expect(groups).toHaveLength(1)
  expect(members.filter(({ group }) => group !== undefined).map(({ id }) => id)).toEqual(['shop', 'orders'])
})

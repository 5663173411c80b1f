import { fireEvent, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { element, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

const board = (id: string, cards: readonly string[]) =>
  landscape(id, {
    members: cards.map((card) => ({ id: card })),
    geometry: { nodes: cards.map((card, at) => ({ id: card, x: 300 + 300 * at, y: 300 })) },
  })

async function search(on: string) {
  const open = await openBoardEditor({
    board: on,
    model: {
      elements: ['Billing', 'Bill archive', 'Bills of old', 'Bill shredder'].map((id) =>
        element(id, 'application'),
      ),
      diagrams: [
        board('now', ['Billing', 'Bill archive']),
        board('past', ['Bills of old']),
        { ...landscape('match'), kind: 'conway' },
      ],
    },
  })
  const isBrowsers = await open.act(() => fireEvent.keyDown(document.body, { key: 'f', ctrlKey: true }))
  return {
    isBrowsers,
    boardId: () => open.editor.kept.id,
    selected: () => open.editor.state.selection.elementIds,
  }
}

const outlined = () => document.querySelector('[data-bk-found]')?.textContent?.match(/data-id="[^"]+"/g) ?? []

test('an element is found by key, and outlined where it stands', async () => {
  const { isBrowsers } = await search('now')
  expect(isBrowsers).toBe(false)
  await userEvent.keyboard('bill')
  expect(screen.getAllByRole('option').map(({ firstChild }) => firstChild?.textContent)).toEqual([
    'Bill archive',
    'Billing',
    'Bills of old',
    'Bill shredder',
  ])
  expect(outlined()).toHaveLength(3)
  await userEvent.keyboard('{ArrowDown}{ArrowDown}')
  expect(outlined()).toHaveLength(2)
})

test.each([
  { keys: 'billing{Enter}', at: 'now', selected: ['Billing'] },
  { keys: 'old{Enter}', at: 'past', selected: ['Bills of old'] },
  { keys: 'shred{Enter}', at: 'now', selected: [] },
])('“$keys” leads to $selected on $at', async ({ keys, at, selected }) => {
  const { boardId, selected: chosen } = await search('now')
  await userEvent.keyboard(keys)
  expect([boardId(), chosen()]).toEqual([at, selected])
})

test('where no element has its place the browser finds', async () => {
  const { isBrowsers } = await search('match')
  expect([isBrowsers, screen.queryByRole('dialog')]).toEqual([true, null])
})

import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { element, landscape } from '#test/drivers/openBoard.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

import type { DeleteConfirmation } from '../requests/useDeleteRequests.ts'
import { ConfirmDeleteDialog } from './ConfirmDeleteDialog.tsx'
import { DeleteDialogs } from './DeleteDialogs.tsx'
import { DeleteElementDialog } from './DeleteElementDialog.tsx'

const NOTHING = {
  elements: 0,
  connections: 0,
  domainGroups: 0,
  cascadingConnections: 0,
  standIns: 0,
  roles: [],
  earlierAssignments: 0,
}
const answers = () => screen.getAllByRole('button').map((button) => button.textContent)

test.each<{ what: string; asked: Partial<DeleteConfirmation>; title: string; offers: string[] }>([
  {
    what: 'a named line with two parts',
    asked: { subject: 'orders', landings: 2, runWithLandings() {}, summary: { ...NOTHING, connections: 1 } },
    title: 'Delete “orders”?',
    offers: ['Cancel', 'Delete with all 2', 'Delete this line only'],
  },
  {
    what: 'a line without a name',
    asked: { summary: { ...NOTHING, connections: 1 } },
    title: 'Delete this line?',
    offers: ['Cancel', 'Delete'],
  },
  {
    what: 'several things',
    asked: { summary: { ...NOTHING, elements: 2, domainGroups: 1, cascadingConnections: 1 } },
    title: 'Delete 2 elements and 1 domain group?',
    offers: ['Cancel', 'Delete'],
  },
])('$what: the question names what goes, and each way to answer', ({ asked, title, offers }) => {
  const question = { summary: NOTHING, run() {}, ...asked }
  render(<ConfirmDeleteDialog asked={question} endsRoles={[]} onClose={() => {}} />)
  expect(screen.getByRole('dialog').getAttribute('aria-labelledby')).toBe(screen.getByText(title).id)
  expect(answers()).toEqual(offers)
})

test.each([
  { held: 'stands alone', hasComponents: false, isBoundary: false, did: ['removed', 'deleted'] },
  { held: 'has containers', hasComponents: true, isBoundary: false, did: ['removed'] },
  { held: 'is what the board is about', hasComponents: false, isBoundary: true, did: ['deleted'] },
])('of an application that $held may be $did', async ({ hasComponents, isBoundary, did }) => {
  const done: string[] = []
  const ask = () => (
    <DeleteElementDialog
      element={element('shop', 'application')}
      isBoundaryApplication={isBoundary}
      hasComponents={hasComponents}
      endsRoles={[]}
      onRemoveFromDiagram={() => done.push('removed')}
      onDeleteFromModel={() => done.push('deleted')}
      onClose={() => {}}
    />
  )
  render(ask())
  await userEvent.click(screen.getByRole('button', { name: /^Remove/ }))
  await userEvent.click(screen.getByRole('button', { name: /^Delete/ }))
  expect(done).toEqual(did)
})

test('a platform with parts can be deleted: only applications wait for their containers', async () => {
  const open = await openBoardEditor({
    board: 'map',
    model: {
      elements: [element('cloud', 'platform'), element('region', 'platform', { parentId: 'cloud' })],
      diagrams: [landscape('map', { members: [{ id: 'cloud' }] })],
    },
    children: <DeleteDialogs />,
  })
  await open.act(({ deletes }) => deletes.setDeleteTarget('cloud'))
  await userEvent.click(screen.getByRole('button', { name: /^Delete/ }))
  expect(open.editor.state.model.elements.map(({ id }) => id)).toEqual(['region'])
})

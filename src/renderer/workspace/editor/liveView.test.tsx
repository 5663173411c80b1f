import { screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'

import { boardArea } from '#renderer/diagram/picture/StillBoard.tsx'

import { element, landscape } from '../../../../test/drivers/openBoard.ts'
import { openWorkspace } from '../../../../test/drivers/openWorkspace.tsx'
import { DocumentHost } from '../pageHosts/DocumentHost.tsx'

test('a text shows views of its scope as they stand now, and lets nobody change them there', async () => {
  const text = '![The landscape](view:now) ![](view:sheet) ![](view:uses) ![Old](view:gone) ![](view:drawn)'
  const shop = element('shop', 'application', { name: 'Shop', description: text })
  const now = landscape('now', { name: 'Now', members: [{ id: 'desk', zone: 'landscape' }] })
  const desk = element('desk', 'application', { name: 'Desk' })
  const workspace = await openWorkspace(
    {
      elements: [shop, desk],
      diagrams: [
        now,
        { id: 'sheet', kind: 'sheet', name: 'What we do', members: [] },
        { id: 'uses', kind: 'technology', name: 'What runs where', members: [] },
        { id: 'drawn', kind: 'drawing', name: 'Order flow', members: [] },
      ],
    },
    { place: { page: 'document', id: 'shop' }, children: <DocumentHost /> },
  )
  const drawn = (name: string) =>
    waitFor(() => expect(screen.getAllByText(name).some((each) => each.closest('[inert]'))).toBe(true))
  await drawn('Desk')
  expect((await screen.findAllByLabelText('Capability sheet'))[0]!.closest('[inert]')).not.toBeNull()
  expect(screen.getByText('This view is not here.')).toBeTruthy()
  expect(screen.getByRole('button', { name: 'Open Order flow' })).toBeTruthy()

  const rename = { type: 'element.update', id: 'desk', patch: { name: 'Counter' } }
  await workspace.act(() => workspace.parts.session.dispatch(rename))
  await drawn('Counter')
  expect(workspace.frame.get().place.page).toBe('document')

  await screen.findAllByLabelText('Technology landscape')
  const { requests } = workspace.parts
  await workspace.act(() => requests.focusElement('desk', { view: 'uses', field: 'successor' }))
  expect(workspace.parts.requests.focus?.id).toBe('desk')
})

test.each([
  { nodes: [], area: { x: 0, y: 0, width: 560, height: 320 } },
  {
    nodes: [
      { id: 'a', x: 100, y: 50, width: 220, height: 120 },
      { id: 'b', x: 700, y: 400 },
    ],
    area: { x: 0, y: 0, width: 1000, height: 600 },
  },
  { nodes: [{ id: 'a', x: -52, y: -30 }], area: { x: -72, y: -50, width: 632, height: 370 } },
])('the inside of an application is as large in a text as its cards reach', ({ nodes, area }) => {
  expect(boardArea({ kind: 'container', geometry: { nodes } })).toEqual(area)
})

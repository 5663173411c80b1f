import { act } from '@testing-library/react'
import { expect, test } from 'vitest'

import { element, landscape } from '../../../../test/drivers/openBoard.ts'
import { openEditor } from '../../../../test/drivers/openEditor.tsx'
import type { ColourBand } from './overlayColours.ts'
import { type BoardView, type LooksAtDays, useBoardView } from './useBoardView.ts'
import type { BandsOn } from './useOverlay.ts'

const bandsOn: BandsOn = (model, _board, colourBy, day): ColourBand[] =>
  colourBy === undefined
    ? []
    : [
        { key: `${colourBy} ${day}`, slot: 6, memberIds: ['crm'] },
        { key: 'none', slot: 7, faded: true, memberIds: model.elements.slice(1).map(({ id }) => id) },
      ]

async function openView(viewing: LooksAtDays = { days: {} }) {
  const drawn: { view?: BoardView<LooksAtDays> } = {}
  function View({ editor: { model, actions }, board }: { editor: Editor; board: string }) {
    const diagram = model.diagrams.find(({ id }) => id === board)
    drawn.view = useBoardView({ model, board: diagram, viewing, bandsOn, actions })
    return null
  }
  type Editor = Awaited<ReturnType<typeof openEditor>>['editor']
  const open = await openEditor({
    board: 'board',
    model: {
      elements: [
        element('crm', 'application'),
        element('zeta', 'platform'),
        element('alpha', 'platformService'),
      ],
      diagrams: [landscape('board', { colourBy: 'owner', asOf: '2025-01-01' }), landscape('other')],
    },
    children: (editor, { document }) => <View editor={editor} board={document.activeDiagramId} />,
  })
  return { open, view: () => drawn.view!, saved: () => open.scope.session.model.diagrams[0] }
}

test('a board is coloured for now by something else, until that is kept with it', async () => {
  const { open, view, saved } = await openView()
  act(() => view().chooseColourBy('vendor'))
  expect(view()).toMatchObject({ colourBy: 'vendor', lensIsOwn: true })
  await open.openBoard('other')
  expect(view()).toMatchObject({ colourBy: undefined, lensIsOwn: false })

  await open.openBoard('board')
  act(() => view().chooseColourBy())
  expect(view()).toMatchObject({ colourBy: undefined, lensIsOwn: true })
  expect(saved()?.colourBy).toBe('owner')
  act(() => view().keepLens())
  expect(view()).toMatchObject({ colourBy: undefined, lensIsOwn: false })
  expect(saved()?.colourBy).toBeUndefined()
})

test('what runs underneath is shown at once, and saved with the board', async () => {
  const { view, saved } = await openView()
  act(() => view().toggleDeployment())
  expect(view().showDeployment).toBe(true)
  expect(saved()?.showDeployment).toBe(true)
})

test.each([
  { looks: {}, day: '2025-01-01' },
  { looks: { board: { day: '2026-02-03' } }, day: '2026-02-03' },
])('a board is drawn and coloured on the day looked at: $day', async ({ looks, day }) => {
  const { view } = await openView({ days: looks })
  expect(view().shownDiagram?.asOf).toBe(day)
  expect(view().overlay[0]?.key).toBe(`owner ${day}`)
  expect(view().overlayMarks.get('crm')).toMatchObject({ index: 7 })
  expect([...view().overlayMarks.keys()]).toEqual(['crm'])
  expect([...view().overlayFaded]).toEqual(['zeta', 'alpha'])
  expect(view().overlayCandidates.map(({ id }) => id)).toEqual(['alpha', 'zeta'])
})

/*
 * Tests `useBoardView` inside an editor opened by the test drivers, not on its own. A small
 * component calls the hook for the active board and leaves the result where the test can read it.
 * Each test then calls a method of that result within `act` and compares what is shown with what
 * the session has saved.
 */
import { act } from '@testing-library/react'
import { expect, test } from 'vitest'

import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { element, landscape } from '../../../../test/drivers/openBoard.ts'
import { openEditor } from '../../../../test/drivers/openEditor.tsx'
import type { Looks } from '../editorShell/shownDay/dayShown.ts'
import { type BoardView, useBoardView } from './useBoardView.ts'
import type { KnownElsewhere } from './useOverlay.ts'

async function openView(looks: Looks = {}, elsewhereNow?: () => KnownElsewhere) {
  const drawn: { view?: BoardView } = {}
  function View({ editor: { model, actions } }: { editor: Editor }) {
    const { activeDiagramId } = useScopeSession()
    const diagram = model.diagrams.find(({ id }) => id === activeDiagramId)
    // Replaced at each render. Call `view()` again after every act, since a result kept from
    // before still has the old values and callbacks.
    drawn.view = useBoardView({ model, board: diagram, looks, elsewhere: elsewhereNow?.(), actions })
    return null
  }
  type Editor = Awaited<ReturnType<typeof openEditor>>['editor']
  const open = await openEditor({
    board: 'board',
    model: {
      elements: [
        element('crm', 'application', { lifecycleDates: { retiring: '2026-01-01' } }),
        element('shop', 'application'),
        element('zeta', 'platform'),
        element('alpha', 'platformService'),
      ],
      relations: [{ id: 'runs', type: 'hostedOn', sourceId: 'crm', targetId: 'zeta' }],
      diagrams: [
        landscape('board', {
          colourBy: 'owner',
          asOf: '2025-01-01',
          members: [{ id: 'crm' }, { id: 'shop' }],
        }),
        landscape('other'),
      ],
    },
    children: (editor) => <View editor={editor} />,
  })
  // `saved` reads the first diagram, which is 'board', even while 'other' is open.
  return { open, view: () => drawn.view!, saved: () => open.scope.session.model.diagrams[0] }
}

test('a board is coloured for now by something else, until that is kept with it', async () => {
  const { open, view, saved } = await openView()
  act(() => view().chooseColourBy('vendor'))
  expect(view()).toMatchObject({ colourBy: 'vendor', lensIsOwn: true })
  await open.openBoard('other')
  // Choices are held by board id, so 'vendor' does not reach 'other', which has no saved colouring
  // either.
  expect(view()).toMatchObject({ colourBy: undefined, lensIsOwn: false })

  await open.openBoard('board')
  // Calling it with nothing is a choice too. It differs from the saved 'owner', so it is held as
  // an explicit "no colour" and not as a missing entry, which would bring 'owner' back.
  act(() => view().chooseColourBy())
  expect(view()).toMatchObject({ colourBy: undefined, lensIsOwn: true })
  expect(saved()?.colourBy).toBe('owner')
  act(() => view().keepLens())
  // Keeping writes the choice to the board and drops the held one. The colour looks the same as
  // before, but it now comes from the saved board.
  expect(view()).toMatchObject({ colourBy: undefined, lensIsOwn: false })
  expect(saved()?.colourBy).toBeUndefined()
})

test('what runs underneath is shown at once, and saved with the board', async () => {
  const { view, saved } = await openView()
  act(() => view().toggleDeployment())
  expect(view().showDeployment).toBe(true)
  expect(saved()?.showDeployment).toBe(true)
})

// The element 'crm' is retiring from 2026-01-01. The board's own day, 2025-01-01, lies before that
// and gives 'live'; the day looked at, 2026-02-03, lies after it and gives 'retiring'.
test.each([
  { looks: {}, day: '2025-01-01', phase: 'live' },
  { looks: { board: { day: '2026-02-03' } }, day: '2026-02-03', phase: 'retiring' },
])('a board is drawn and coloured on the day looked at: $day', async ({ looks, day, phase }) => {
  const { view } = await openView(looks)
  act(() => view().chooseColourBy('lifecycle'))
  expect(view().shownDiagram?.asOf).toBe(day)
  expect(view().overlay.find(({ memberIds }) => memberIds.includes('crm'))?.phase).toBe(phase)
})

test('coloured by one platform, the applications that do not stand on it step back', async () => {
  const { view } = await openView()
  // Both the platform and the platform service are offered, with 'alpha' first although 'zeta'
  // comes first in the model.
  expect(view().overlayCandidates.map(({ id }) => id)).toEqual(['alpha', 'zeta'])
  act(() => view().chooseColourBy('one:zeta'))
  // A mark's index is the slot of its band plus one, so 1 means slot 0. Only 'crm' has a
  // `hostedOn` relation to 'zeta'; 'shop' gets no mark and is faded instead.
  expect(view().overlayMarks.get('crm')).toMatchObject({ index: 1 })
  expect([...view().overlayMarks.keys()]).toEqual(['crm'])
  expect([...view().overlayFaded]).toEqual(['shop'])
})

test('what another scope defines is shown by its days there, as the very same record at every edit elsewhere', async () => {
  // This runs at each render and returns a new `asDefined` every time, so the shown elements are
  // worked out again even when nothing changed. The test can pass only if equal records are
  // swapped for the previous ones.
  const { open, view } = await openView({}, () => ({
    asDefined: (each) => (each.id === 'crm' ? { ...each, lifecycle: 'retired', vendor: 'Acme' } : each),
  }))
  const [crm, shop] = view().shownModel.elements
  expect(crm).toMatchObject({ lifecycle: 'retired' })
  // Only the lifecycle and its dates are taken from the definition elsewhere; the vendor given
  // there must not come through.
  expect(crm?.vendor).toBeUndefined()
  await open.act(({ actions }) => actions.updateElement('shop', { name: 'Store' }))
  const [crmNow, shopNow] = view().shownModel.elements
  // Compared by identity, not by content: the edit to 'shop' must give that element a new record
  // and leave the one for 'crm' as it was.
  expect(crmNow).toBe(crm)
  expect(shopNow).not.toBe(shop)
})

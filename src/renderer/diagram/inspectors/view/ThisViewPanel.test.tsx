import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { BOARD_TIDY_DEFAULTS } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { element, flow, landscape } from '../../../../../test/drivers/openBoard.ts'
import { openEditor } from '../../../../../test/drivers/openEditor.tsx'
import { selectElement } from '../../editor/boardSelection.ts'
import type { EditorState } from '../../editor/useEditorState.ts'
import { type ThisViewParts, walkingLines } from './thisView.ts'
import { ThisViewPanel } from './ThisViewPanel.tsx'

const MODEL: Partial<StoredModel> = {
  elements: [
    element('crm', 'application', { description: 'Every customer.' }),
    element('web', 'component', { parentId: 'crm' }),
    element('bank', 'application'),
    element('mail', 'application'),
  ],
  relations: [
    flow('r1', 'web', 'bank', { label: 'payments', validUntil: '2030-06-30' }),
    flow('r2', 'bank', 'crm'),
    flow('r3', 'mail', 'crm'),
    { ...flow('r4', 'bank', 'mail'), type: 'serves' },
  ],
  diagrams: [
    landscape('map', {
      members: [{ id: 'crm' }, { id: 'bank' }, { id: 'mail' }],
      lines: [{ relationId: 'r2', source: 'manual', pinned: true }],
    }),
    {
      ...landscape('inside', { members: [{ id: 'crm' }, { id: 'web' }, { id: 'bank' }, { id: 'mail' }] }),
      kind: 'container',
      applicationElementId: 'crm',
    },
  ],
}

async function openPanel(board: 'inside' | 'map', { readOnly = false } = {}) {
  const drawn: { parts?: ThisViewParts; view?: StoredDiagram } = {}

  function Around({ editor }: { editor: EditorState }) {
    const { activeDiagramId } = useScopeSession()
    const [thisViewOpen, setThisViewOpen] = useState(true)
    const [thisViewTab, setThisViewTab] = useState('properties')
    const view = editor.model.diagrams.find(({ id }) => id === activeDiagramId)!
    const parts: ThisViewParts = {
      props: { diagrams: {} },
      state: editor,
      readOnly,
      view: { tidyOptions: BOARD_TIDY_DEFAULTS, setTidyOptions: () => {} },
      board: { lookingAt: undefined, shownDiagram: view },
      layout: { handleTidy: () => Promise.resolve() },
      dialogs: {
        thisViewOpen,
        setThisViewOpen,
        thisViewTab,
        setThisViewTab,
        setSettingsDiagramId: () => {},
      },
    }
    Object.assign(drawn, { parts, view })
    return thisViewOpen && <ThisViewPanel parts={parts} view={view} onClose={() => setThisViewOpen(false)} />
  }
  const open = await openEditor({
    board,
    model: MODEL,
    children: (editor) => <Around editor={editor} />,
  })
  return {
    walks: () => walkingLines(drawn.parts!, drawn.view!),
    selected: () => open.editor.selection.connectionIds,
    act: open.act,
  }
}

const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))

test.each([
  { board: 'map', readOnly: false, tabs: ['Properties', 'Tidy'] },
  { board: 'map', readOnly: true, tabs: [] },
  { board: 'inside', readOnly: true, tabs: ['Properties', 'Lines 3'] },
] as const)(
  'the board $board, read-only $readOnly, has the tabs $tabs',
  async ({ board, readOnly, tabs }) => {
    await openPanel(board, { readOnly })
    expect(screen.queryAllByRole('tab').map(({ textContent }) => textContent)).toEqual(tabs)
  },
)

test('a landscape counts its lines, and those drawn by hand', async () => {
  await openPanel('map')
  expect(screen.getByText('3 elements · 2 lines · Today')).toBeTruthy()
  expect(screen.getByText('2, 1 of them drawn by hand')).toBeTruthy()
})

test('lines that end at no container are told of, and the first is chosen for the person', async () => {
  const { selected } = await openPanel('inside')
  expect(screen.getByText('Every customer.')).toBeTruthy()
  expect(screen.getByText('2 lines end at no container')).toBeTruthy()
  expect(screen.getByText(/^The one from bank/)).toBeTruthy()
  await press('Choose its container')
  expect([selected(), screen.queryByRole('complementary')]).toEqual([['r2'], null])
})

test('a line picked in the list stays in it until it is to be edited', async () => {
  const { walks, selected, act } = await openPanel('inside')
  expect(walks()).toBe(false)
  await userEvent.click(screen.getByRole('tab', { name: /^Lines/ }))
  await userEvent.type(screen.getByRole('searchbox'), 'payments')
  expect(screen.getAllByRole('row')).toHaveLength(1)
  await userEvent.click(screen.getByText('web → bank'))
  expect([selected(), walks()]).toEqual([['r1'], true])
  expect(screen.getByText('Shown from any day until 30 Jun 2030')).toBeTruthy()

  await act((editor) => editor.setSelection(selectElement('bank')))
  expect(walks()).toBe(false)
  await userEvent.click(screen.getByText('web → bank'))
  await press('Edit this line')
  expect([selected(), walks(), screen.queryByRole('complementary')]).toEqual([['r1'], false, null])
})

import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import type { BoardSettings } from '#renderer/model/boards/boardSettings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { DEFAULT_ASPECT_CONFIG } from '#renderer/model/technology/aspectColumns.ts'
import { openBoardEditor } from '#test/drivers/openEditor.tsx'

import { EditorDialogs } from '../dialogs/EditorDialogs.tsx'
import { draftOf, settingsSaid } from './settingsDraft.ts'

const BOARD: StoredDiagram = {
  id: 'main',
  kind: 'layer7',
  name: 'Today',
  author: 'Mira',
  members: [],
  geometry: { nodes: [] },
}
const STANDARD = { aspectConfig: DEFAULT_ASPECT_CONFIG }
const added = [
  { key: 'custom-new', label: 'Réuse' },
  { key: 'custom-new-2', label: ' ' },
]

test.each([
  { what: 'nothing', kind: 'layer7', patch: {}, says: { author: 'Mira', ...STANDARD } },
  { what: 'no author', kind: 'layer7', patch: { author: ' ' }, says: STANDARD },
  {
    what: 'a title block that is off',
    kind: 'container',
    patch: { showTitleBlock: false, client: ' Board ' },
    says: { author: 'Mira', client: 'Board', showTitleBlock: false },
  },
  {
    what: 'hidden aspects, one of them new and one without a name',
    kind: 'layer7',
    patch: { showAspects: false, columns: added, fresh: new Set(['custom-new', 'custom-new-2']) },
    says: {
      author: 'Mira',
      aspectConfig: [{ key: 'custom-reuse', label: 'Réuse' }],
      showAspects: false,
    },
  },
] as const)('a board saved with $what keeps just that', ({ kind, patch, says }) => {
  expect(settingsSaid({ ...draftOf(BOARD), ...patch }, kind)).toEqual({ name: 'Today', ...says })
})

test('settings are written in one step; typed ones go only once asked about', async () => {
  const opened = await openBoardEditor({
    board: 'main',
    model: { diagrams: [BOARD] },
    children: (
      <>
        <EditorDialogs />
        <DraftQuestion />
      </>
    ),
  })
  const open = () => opened.act(({ dialogs }) => dialogs.setSettingsDiagramId('main'))
  const name = () => screen.getByRole('textbox', { name: 'Name' })
  await open()
  await userEvent.type(name(), ' at night')
  await userEvent.keyboard('{Escape}')
  await userEvent.click(screen.getByRole('button', { name: 'Leave without saving' }))

  await open()
  expect(name()).toHaveProperty('value', 'Today')
  await userEvent.clear(name())
  await userEvent.type(name(), 'Tomorrow{Enter}')
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(opened.editor.kept.name).toBe('Tomorrow')
  opened.scope.undo()
  expect(opened.editor.kept).toEqual(BOARD)
})

test('settings that somebody else changes meanwhile stay, unless both wrote the same field', async () => {
  const opened = await openBoardEditor({
    board: 'main',
    model: { diagrams: [BOARD] },
    children: <EditorDialogs />,
  })
  const othersSay = (settings: BoardSettings) =>
    opened.scope.act(() => opened.scope.session.dispatch({ type: 'diagram.settings', id: 'main', settings }))
  await opened.act(({ dialogs }) => dialogs.setSettingsDiagramId('main'))
  await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), ' at night')
  await othersSay({ name: 'Today', author: 'Noor', aspectConfig: [] })
  await userEvent.keyboard('{Enter}')
  expect(opened.editor.kept).toMatchObject({ name: 'Today at night', author: 'Noor', aspectConfig: [] })

  await opened.act(({ dialogs }) => dialogs.setSettingsDiagramId('main'))
  await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), '!')
  await othersSay({ name: 'Tonight' })
  await userEvent.keyboard('{Enter}')
  expect(opened.editor.kept.name).toBe('Tonight')
  await userEvent.keyboard('{Enter}')
  expect(opened.editor.kept.name).toBe('Today at night!')
})

import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { element, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

import { WorkspaceEditor } from '../editor/WorkspaceEditor.tsx'

const view = (kind: StoredDiagram['kind']) => ({ id: kind, kind, name: kind, members: [] })

test.each([
  { kind: 'layer7', id: 'Shop' },
  { kind: 'chart', id: 'Sales' },
  { kind: 'drawing', id: 'Shop' },
  { kind: 'sheet', id: 'Selling' },
  { kind: 'technology', id: 'Mail' },
])('what was asked for on a view ($kind) is over once it is shown', async ({ kind, id }) => {
  const workspace = await openWorkspace(
    {
      elements: [
        element('Sales', 'actor', { unitTypeId: 'team' }),
        element('Mail', 'platformService'),
        element('Selling', 'function'),
        element('Shop', 'application'),
      ],
      diagrams: [
        landscape('first'),
        landscape('layer7', { members: [{ id: 'Shop' }] }),
        ...(['chart', 'drawing', 'sheet', 'technology'] as const).map(view),
      ],
    },
    { children: <WorkspaceEditor /> },
  )
  await workspace.act(() => workspace.parts.requests.focusElement(id, { view: kind }))
  await expect.poll(() => workspace.parts.session.activeDiagramId).toBe(kind)
  await expect.poll(() => workspace.parts.requests.focus, { timeout: 9000 }).toBeUndefined()
})

import { renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { BOARD_TIDY_DEFAULTS } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { useAutoLayout } from './useAutoLayout.ts'

const awaiting: StoredDiagram = {
  id: 'board',
  kind: 'layer7',
  name: 'Board',
  members: [{ id: 'a' }],
  geometry: { nodes: [], needsLayout: true },
}
const placed: StoredDiagram = {
  ...awaiting,
  geometry: { nodes: [{ id: 'a', x: 0, y: 0 }], needsLayout: true },
}

test('a board that awaits its layout is laid out once, with nothing kept', async () => {
  const run = vi.fn<(options: unknown) => Promise<void>>(() => Promise.resolve())
  run.mockRejectedValueOnce(new Error('failed'))
  const onSettled = vi.fn<(id: string) => void>()
  const options = { ...BOARD_TIDY_DEFAULTS, pinGroups: true, pinGroupContents: true }
  const { rerender } = renderHook(
    (seen: { diagram: StoredDiagram; busy: boolean }) =>
      useAutoLayout({ ...seen, readOnly: false, options, run, onSettled }),
    { initialProps: { diagram: placed, busy: false } },
  )
  rerender({ diagram: awaiting, busy: true })
  expect(run).not.toHaveBeenCalled()
  rerender({ diagram: awaiting, busy: false })
  rerender({ diagram: { ...awaiting }, busy: false })
  await waitFor(() => expect(run).toHaveBeenCalled())
  expect(run).toHaveBeenCalledExactlyOnceWith({
    ...options,
    pinAnchorPoints: false,
    pinGroups: false,
    pinGroupContents: false,
  })

  rerender({ diagram: { ...awaiting, id: 'other' }, busy: false })
  await waitFor(() => expect(onSettled).toHaveBeenCalledExactlyOnceWith('other'))
})

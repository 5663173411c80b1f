import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { frameStore } from '#renderer/shell/frame/frameStore.ts'
import { FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { partsAround } from '#test/drivers/partsAround.ts'

import { useMapDay } from './useMapDay.ts'

const KEPT = '2030-06-01'
const view = (id: string, kind: 'map' | 'sheet', asOf?: string) => ({ id, kind, asOf }) as StoredDiagram

test.each([
  { keeps: 'the map', views: [view('m', 'map', KEPT)] },
  { keeps: 'the sheet beside it', views: [view('m', 'map'), view('s', 'sheet', KEPT)] },
])('whoever chooses today on a map sees today, where $keeps keeps another day', ({ views }) => {
  const frame = frameStore({ place: { scope: '', page: 'map', id: 'm' } })
  const parts = partsAround()
  const wrapper = ({ children }: { children: ReactNode }) => (
    <FrameStoreContext value={frame}>
      <PartsContext value={parts}>{children}</PartsContext>
    </FrameStoreContext>
  )
  const { result } = renderHook(() => useMapDay(views[0]!, views), { wrapper })
  expect(result.current.day).toBe(KEPT)
  // What the day control answers for “Today”.
  act(() => result.current.chooseDay())
  expect(result.current.day).toBe(parts.todayDay)
})

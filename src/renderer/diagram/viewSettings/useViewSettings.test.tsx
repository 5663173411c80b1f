import { act, renderHook } from '@testing-library/react'
import { useState } from 'react'
import { expect, test } from 'vitest'

import {
  DEFAULT_EDITOR_PREFERENCES,
  type EditorPreferences,
} from '#renderer/shell/preferences/editorPreferences.ts'

import { useViewSettings } from './useViewSettings.ts'

const stored = { language: 'nl', showGrid: true, inspectorWidth: 400, keepRail: true }

/** An open editor whose reports come back to it, as they do through the person's preferences. */
function openSettings(initial: object) {
  const told: EditorPreferences[] = []
  const { result } = renderHook(() => {
    const [record, setRecord] = useState(initial)
    const view = useViewSettings({
      initial: record,
      onChange: (preferences) => {
        told.push(preferences)
        setRecord({ ...preferences })
      },
    })
    return { view, setRecord }
  })
  return { told, now: () => result.current }
}

test('an opened editor tells nothing, and then each change once with all that goes with it', () => {
  const { told, now } = openSettings(stored)
  expect(now().view).toMatchObject({ showGrid: true, inspectorWidth: 400 })
  expect(told).toEqual([])

  act(() => {
    now().view.setShowGrid((shown) => !shown)
    now().view.setShowDescriptions(true)
  })
  expect(told).toEqual([
    { ...DEFAULT_EDITOR_PREFERENCES, inspectorWidth: 400, keepRail: true, cardDescriptions: true },
  ])
  act(() => now().view.setShowGrid(false))
  expect(told).toHaveLength(1)
})

test.each([true, false])(
  'a reset elsewhere reaches what both offer, and the rest stays and is written back, with a grid before: %s',
  (showGrid) => {
    const { told, now } = openSettings({ ...stored, showGrid })
    act(() => now().setRecord({ ...DEFAULT_EDITOR_PREFERENCES }))
    const kept = { ...DEFAULT_EDITOR_PREFERENCES, inspectorWidth: 400, keepRail: true }
    expect(now().view).toMatchObject(kept)
    expect(told).toEqual([kept])
  },
)

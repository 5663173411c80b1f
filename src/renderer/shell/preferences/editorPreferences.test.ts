/*
 * Feeds stored values of many shapes to `mergePreferences` and compares each result with the
 * defaults plus the few fields that should differ. Text in place of a number or boolean gives the
 * default, as does `Infinity`, while a finite width is bent to its limits: 179 becomes 180 and
 * 9000 becomes 520.
 */
import { expect, test } from 'vitest'

import { DEFAULT_EDITOR_PREFERENCES, mergePreferences } from './editorPreferences.ts'

test.each<{ stored: unknown; reads: object }>([
  { stored: null, reads: {} },
  { stored: 'compact', reads: {} },
  {
    stored: { showLifecycle: 0, showGrid: 'true', snapToGrid: true, language: 'nl' },
    reads: { snapToGrid: true },
  },
  { stored: { inspectorWidth: '400', outlineWidth: 179 }, reads: { outlineWidth: 180 } },
  { stored: { inspectorWidth: 9000, outlineWidth: Infinity }, reads: { inspectorWidth: 520 } },
  { stored: { inspectorWidth: 300.6 }, reads: { inspectorWidth: 301 } },
  {
    stored: { tidyOptions: { direction: 'diagonal', density: 'spacious' } },
    reads: { tidyOptions: { ...DEFAULT_EDITOR_PREFERENCES.tidyOptions, density: 'spacious' } },
  },
])('$stored reads as the defaults with $reads', ({ stored, reads }) => {
  expect(mergePreferences(stored)).toEqual({ ...DEFAULT_EDITOR_PREFERENCES, ...reads })
})

/*
 * Turns a stored record of unknown content into a complete set of editor preferences. The table of
 * defaults decides which fields are read and supplies the fallback for each, while widths and tidy
 * options go through readers of their own.
 */
import {
  BOARD_TIDY_DEFAULTS,
  DEFAULT_TIDY_OPTIONS,
  type TidyOptions,
  tidyOptions,
} from '#renderer/model/boards/tidyOptions.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

import { OUTLINE_LIMITS, PANEL_LIMITS, widthWithin } from './panelWidths.ts'

/** What a person chose for every board editor. */
export interface EditorPreferences {
  readonly snapToGrid: boolean
  readonly showGrid: boolean
  readonly showLifecycle: boolean
  readonly keepRail: boolean
  readonly showStatus: boolean
  readonly cardDescriptions: boolean
  readonly showKey: boolean
  readonly inspectorCollapsed: boolean
  readonly inspectorWidth: number
  readonly outlineWidth: number
  readonly showMinimap: boolean
  readonly showEdgeLabels: boolean
  readonly containerLabels: boolean
  readonly containerStatus: boolean
  readonly tidyOptions: TidyOptions
  readonly groupTidyOptions: TidyOptions
}

/**
 * The keys here drive `mergePreferences`: a boolean added with its default is read without further
 * code, but a field of another type also needs its own line there, or its stored value is ignored.
 */
export const DEFAULT_EDITOR_PREFERENCES: EditorPreferences = {
  snapToGrid: false,
  showGrid: false,
  showLifecycle: true,
  keepRail: false,
  showStatus: true,
  cardDescriptions: false,
  showKey: true,
  inspectorCollapsed: false,
  inspectorWidth: PANEL_LIMITS.inspector.default,
  outlineWidth: OUTLINE_LIMITS.default,
  showMinimap: false,
  showEdgeLabels: false,
  containerLabels: true,
  containerStatus: false,
  tidyOptions: BOARD_TIDY_DEFAULTS,
  groupTidyOptions: DEFAULT_TIDY_OPTIONS,
}

/** The editor's part of a stored record; what does not read has its default. */
export function mergePreferences(stored: unknown): EditorPreferences {
  const defaults = DEFAULT_EDITOR_PREFERENCES
  if (!isPlainRecord(stored)) return defaults
  // Only booleans are taken over here, so a stored 0 or 'true' gives the fallback. Fields that are
  // not booleans by default get their proper value below.
  const fields = Object.entries(defaults).map(([field, fallback]) => {
    const value = stored[field]
    return [field, typeof value === 'boolean' ? value : fallback]
  })
  // The named fields must follow the spread, since they replace what the loop left for them: a
  // stored width of 300 is still the default in `fields`, and a stored `true` would stand there as
  // it is.
  return {
    ...(Object.fromEntries(fields) as EditorPreferences),
    inspectorWidth: widthWithin(PANEL_LIMITS.inspector, stored.inspectorWidth),
    outlineWidth: widthWithin(OUTLINE_LIMITS, stored.outlineWidth),
    tidyOptions: tidyOptions(stored.tidyOptions, defaults.tidyOptions),
    groupTidyOptions: tidyOptions(stored.groupTidyOptions, defaults.groupTidyOptions),
  }
}

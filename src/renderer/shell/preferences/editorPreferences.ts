import {
  BOARD_TIDY_DEFAULTS,
  DEFAULT_TIDY_OPTIONS,
  type TidyOptions,
  tidyOptions,
} from '#renderer/model/boards/tidyOptions.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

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

export const DEFAULT_EDITOR_PREFERENCES: EditorPreferences = {
  snapToGrid: false,
  showGrid: false,
  showLifecycle: true,
  keepRail: false,
  showStatus: true,
  cardDescriptions: false,
  showKey: true,
  inspectorCollapsed: false,
  inspectorWidth: 320,
  outlineWidth: 280,
  showMinimap: false,
  showEdgeLabels: false,
  containerLabels: true,
  containerStatus: false,
  tidyOptions: BOARD_TIDY_DEFAULTS,
  groupTidyOptions: DEFAULT_TIDY_OPTIONS,
}

/** A panel wider than the window is worse than a forgotten width. */
const WIDTHS: Readonly<Record<string, readonly [least: number, most: number]>> = {
  inspectorWidth: [260, 520],
  outlineWidth: [180, 480],
}

/** The editor's part of a stored record; what does not read has its default. */
export function mergePreferences(stored: unknown): EditorPreferences {
  const defaults = DEFAULT_EDITOR_PREFERENCES
  if (!isPlainRecord(stored)) return defaults
  const fields = Object.entries(defaults).map(([field, fallback]) => [
    field,
    valueOf(field, stored[field], fallback),
  ])
  return {
    ...(Object.fromEntries(fields) as EditorPreferences),
    tidyOptions: tidyOptions(stored.tidyOptions, defaults.tidyOptions),
    groupTidyOptions: tidyOptions(stored.groupTidyOptions, defaults.groupTidyOptions),
  }
}

function valueOf(field: string, value: unknown, fallback: unknown): unknown {
  if (typeof fallback !== 'number') return typeof value === 'boolean' ? value : fallback

  const [least, most] = WIDTHS[field] ?? [0, Infinity]
  return typeof value === 'number' && Number.isFinite(value)
    ? Math.round(Math.min(Math.max(value, least), most))
    : fallback
}

import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

/** How a board is tidied, or one of its groups. */
export interface TidySettings {
  readonly direction: 'horizontal' | 'vertical' | 'auto' | 'hybrid'
  readonly density: 'compact' | 'normal' | 'spacious'
  readonly pinAnchorPoints: boolean
  readonly pinGroups: boolean
  readonly pinGroupContents: boolean
}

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
  readonly tidyOptions: TidySettings
  readonly groupTidyOptions: TidySettings
}

const TIDY: TidySettings = {
  direction: 'auto',
  density: 'normal',
  pinAnchorPoints: true,
  pinGroups: false,
  pinGroupContents: false,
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
  tidyOptions: { ...TIDY, direction: 'hybrid', density: 'compact' },
  groupTidyOptions: TIDY,
}

/** A panel wider than the window is worse than a forgotten width. */
const WIDTHS: Readonly<Record<string, readonly [least: number, most: number]>> = {
  inspectorWidth: [260, 520],
  outlineWidth: [180, 480],
}

const CHOICES: Readonly<Record<string, readonly unknown[]>> = {
  direction: ['horizontal', 'vertical', 'auto', 'hybrid'],
  density: ['compact', 'normal', 'spacious'],
}

/** The editor's part of a stored record; what does not read has its default. */
export function mergePreferences(stored: unknown): EditorPreferences {
  return merged(stored, DEFAULT_EDITOR_PREFERENCES)
}

function merged<Settings extends object>(stored: unknown, defaults: Settings): Settings {
  if (!isPlainRecord(stored)) return defaults
  const fields = Object.entries(defaults).map(([field, fallback]) => [
    field,
    valueOf(field, stored[field], fallback),
  ])
  return Object.fromEntries(fields) as Settings
}

function valueOf(field: string, value: unknown, fallback: unknown): unknown {
  if (isPlainRecord(fallback)) return merged(value, fallback)
  if (typeof fallback === 'string') return CHOICES[field]?.includes(value) ? value : fallback
  if (typeof fallback !== 'number') return typeof value === 'boolean' ? value : fallback

  const [least, most] = WIDTHS[field] ?? [0, Infinity]
  return typeof value === 'number' && Number.isFinite(value)
    ? Math.round(Math.min(Math.max(value, least), most))
    : fallback
}

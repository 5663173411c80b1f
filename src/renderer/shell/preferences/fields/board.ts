/** The settings of the board editor stand at the top of the record, beside all others. */
export interface BoardFields {
  readonly snapToGrid?: boolean
  readonly showGrid?: boolean
  readonly showLifecycle?: boolean
  readonly keepRail?: boolean
  readonly showStatus?: boolean
  readonly cardDescriptions?: boolean
  readonly showKey?: boolean
  readonly inspectorCollapsed?: boolean
  readonly inspectorWidth?: number
  readonly outlineWidth?: number
  readonly showMinimap?: boolean
  readonly showEdgeLabels?: boolean
  readonly containerLabels?: boolean
  readonly containerStatus?: boolean
  readonly tidyOptions?: TidySettings
  readonly groupTidyOptions?: TidySettings
}

/** How a board or one of its groups is tidied. */
export interface TidySettings {
  readonly direction: 'horizontal' | 'vertical' | 'auto' | 'hybrid'
  readonly density: 'compact' | 'normal' | 'spacious'
  readonly pinAnchorPoints: boolean
  readonly pinGroups: boolean
  readonly pinGroupContents: boolean
}

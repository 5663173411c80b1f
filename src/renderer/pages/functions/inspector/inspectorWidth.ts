import type { WidthLimits } from '#renderer/shell/preferences/panelWidths.ts'

export const INSPECTOR_WIDTH: WidthLimits = { default: 320, min: 260, max: 520 }

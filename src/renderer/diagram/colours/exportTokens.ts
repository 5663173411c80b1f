import { type Theme, alpha } from '@mui/material/styles'

/** What a picture of a board draws its title strip and its key with. */
export function getExportTokens({ palette }: Pick<Theme, 'palette'>) {
  const { mode, background, text, common, primary } = palette
  return {
    background: background.default,
    panel: background.paper,
    ink: text.primary,
    inkMuted: text.secondary,
    border: mode === 'dark' ? alpha(common.white, 0.24) : alpha(common.black, 0.28),
    accent: primary.main,
  }
}

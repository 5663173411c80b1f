/*
 * Turns the theme's named colours into one record sorted by what a board draws: zones, cards,
 * statuses, phases, lines, chips, the minimap. The record is built through readOnce, so asking
 * again with the same theme gives the same object. Two small helpers shape the entries that
 * repeat, one for statuses and phases, one for the surfaces of the card types. Light and dark
 * differ mostly through the theme's own colours; only a few opacities are chosen here.
 */
import { type Theme, alpha } from '@mui/material/styles'

import type { Colours } from '#renderer/kit/theme/tokens.ts'
import { tokensOf } from '#renderer/kit/theme/tokenVariables.ts'
import { readOnce } from '#shared/readOnce.ts'

/**
 * The least that buildTokens needs of a theme, so a caller may pass less than a whole one.
 */
type Themed = Pick<Theme, 'palette' | 'tokens'>

/** The colours that a board draws with: one record for each theme, shared by all that is drawn on it. */
export const getNodeTokens = readOnce(buildTokens)

/**
 * The result is shared by whoever asks with the same theme, so it must be treated as read only: a
 * change made for one card would show on all.
 */
function buildTokens(theme: Themed) {
  const { mode, common } = theme.palette
  // The colours handed to alpha below must be values that MUI can parse, such as hex or rgb; a
  // reference to a CSS variable would make it throw.
  const colours = tokensOf(theme)
  // Decides three opacities: the plate behind a logo, which is 0.92 white in the dark and wholly
  // transparent in the light, and the mask and nodes of the minimap.
  const inDark = mode === 'dark'
  // One fill for four of the zones; the landscape stays transparent, so that the canvas shows
  // through it.
  const band = colours['zone-fill']

  return {
    mode,
    canvas: { dot: colours['grid-line'], outline: colours.line },
    zone: {
      // Zones differ by their frame and name, never by a hue of their own.
      fill: {
        actors: band,
        inputChannels: band,
        externalSystems: band,
        management: band,
        landscape: 'transparent',
      },
      label: colours.ink,
    },
    domainGroup: { border: colours['zone-edge'], fill: colours['zone-fill'], label: colours.ink },
    card: {
      bg: colours['card-surface'],
      border: colours['card-edge'],
      headerBg: 'transparent',
      title: colours.ink,
      subtitle: colours['ink-2'],
      description: colours['ink-3'],
      selectedRing: colours['selected-edge'],
      focusRing: colours['focus-ring'],
      warningBorder: colours['state-attention-border'],
      /** Behind an uploaded logo, which is mostly drawn for white paper. */
      logoPlate: alpha(common.white, inDark ? 0.92 : 0),
    },
    aspects: {
      managed: statusToken(colours['ok-soft'], colours['status-managed']),
      partial: statusToken(colours['warn-soft'], colours['status-partial']),
      atRisk: statusToken(colours['bad-soft'], colours['status-risk']),
      none: { bg: 'transparent', fg: colours['status-none'], border: colours.line },
      unset: { bg: 'transparent', fg: colours['status-unset'], border: alpha(colours.line, 0.6) },
    },
    lifecycle: {
      planned: statusToken(colours['life-planned-soft'], colours['life-planned']),
      live: statusToken(colours['life-live-soft'], colours['life-live']),
      // A badge carries words, which would not read on the deeper ground of its own.
      retiring: statusToken(colours['warn-soft'], colours['life-retiring']),
      retired: statusToken(colours['life-gone-soft'], colours['life-gone']),
    },
    actor: surfaceToken(colours, colours['card-surface']),
    externalSystem: surfaceToken(colours, colours['surface-2']),
    inputChannel: surfaceToken(colours, colours['card-surface']),
    managementTool: surfaceToken(colours, colours['surface-2']),
    component: surfaceToken(colours, colours['c4-container-fill'], colours['c4-container-line']),
    boundary: { bg: colours['c4-context-fill'], border: colours['line-strong'], fg: colours['ink-2'] },
    edge: {
      stroke: colours['line-uses'],
      strokeSelected: colours['selected-edge'],
      strokeFocus: colours['line-focus'],
      labelBg: colours['card-surface'],
      labelFg: colours['ink-2'],
      labelBorder: colours.line,
    },
    chips: {
      priceBg: colours['ok-soft'],
      priceFg: colours.ok,
      driftBg: colours['warn-soft'],
      driftFg: colours.warn,
      danglingBg: colours['bad-soft'],
      danglingFg: colours.bad,
    },
    handle: { bg: colours.accent, border: colours.surface },
    minimap: {
      bg: colours.surface,
      nodeBorder: colours.line,
      mask: alpha(colours.ink, inDark ? 0.5 : 0.12),
      node: alpha(colours.ink, inDark ? 0.35 : 0.22),
    },
  }
}

/**
 * Words and border share one ink over a soft ground. The statuses none and unset are written out
 * above instead, because they have no ground and a border fainter than an ink.
 */
function statusToken(soft: string, ink: string) {
  return { bg: soft, fg: ink, border: ink }
}

/**
 * The border is that of a card unless the caller names another, as only component does.
 */
function surfaceToken(colours: Colours, bg: string, border = colours['card-edge']) {
  return { bg, border, fg: colours.ink }
}

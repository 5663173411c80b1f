import type { Theme } from '@mui/material/styles'

import { tokensOf } from '#renderer/kit/theme/tokenVariables.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ASPECT_STATUS_LABEL } from '../cards/aspectStatuses.ts'
import { badgeLegend } from '../cards/badgeLegend.ts'
import { LIFECYCLE_LEGEND } from '../cards/lifecycleLegend.ts'
import { type BoardTokens, getNodeTokens } from '../colours/boardTokens.ts'
import { overlayBandLabel, overlayTitle } from '../colours/overlayWords.ts'
import { drawnKinds } from '../container/drawnKinds.ts'
import { diagramLines, type NumberedLine } from '../inspectors/view/boardLines.ts'
import { overlayMark } from '../viewSettings/overlayColours.ts'
import type { Sample } from './drawSample.ts'

export interface Legend {
  /** What the cards are coloured by. */
  readonly colours?: { readonly label: string; readonly bands: readonly Swatch[] } | undefined
  readonly labels: {
    readonly aspects: string
    readonly lifecycle: string
    readonly key?: string
    readonly lines?: string
  }
  readonly aspects?: string
  readonly statuses?: readonly Swatch[]
  readonly lifecycle?: readonly Swatch[]
  readonly notation?: readonly Swatch[]
  readonly lines?: readonly string[]
}

interface Swatch {
  readonly label: string
  readonly sample: Sample
}

export interface LegendRow {
  readonly label: string
  readonly text?: string
  readonly swatches?: readonly Swatch[]
}

export interface LegendContext {
  readonly model: StoredModel
  /** The day that is looked at. */
  readonly lookingAt?: string | undefined
  readonly theme: Theme
  readonly showLifecycle: boolean
  readonly showStatus?: boolean | undefined
  readonly colourBy?: string | undefined
  readonly bands?: readonly ColourBand[]
  readonly t: Translate
}

const NOTATION_PER_ROW = 3
const COLOURS_PER_ROW = 5

/** What the marks, boxes and lines in the picture of a board stand for. */
export function legendFor(
  asked: { readonly legend: boolean; readonly lineList?: boolean },
  context: LegendContext,
  diagram: StoredDiagram,
): Legend | undefined {
  const { model, theme, showLifecycle, showStatus, t } = context
  const isInside = diagram.kind === 'container'
  const ofCards =
    asked.legend && (!isInside || showStatus) ? exportLegendFor(diagram, theme, showLifecycle, t) : undefined
  if (!isInside) {
    const colours = asked.legend ? coloursOf(context, diagram) : undefined
    return ofCards || colours ? { labels: cardLabels(t), ...ofCards, colours } : undefined
  }

  const day = context.lookingAt ?? diagram.asOf
  return {
    ...ofCards,
    labels: { ...cardLabels(t), key: t('export.key'), lines: t('export.lines') },
    ...(asked.legend && { notation: notationOf(drawnKinds(model, diagram, day), getNodeTokens(theme), t) }),
    ...(asked.lineList && { lines: diagramLines(model, diagram, day).map(lineSaid) }),
  }
}

/** What the marks on the cards stand for; nothing where there are none. */
function exportLegendFor(
  diagram: StoredDiagram,
  theme: Theme,
  showLifecycle: boolean,
  t: Translate,
): Legend | undefined {
  const { columns, statuses } = badgeLegend(diagram)
  if (columns.length === 0 && !showLifecycle) return undefined
  const tokens = getNodeTokens(theme)
  return {
    labels: cardLabels(t),
    ...(columns.length > 0 && {
      aspects: columns.map(({ code, label }) => `${code} ${label}`).join(' · '),
      statuses: statuses.map((status) => ({
        label: t(ASPECT_STATUS_LABEL[status]),
        sample: { form: status, ink: tokens.aspects[status].fg },
      })),
    }),
    ...(showLifecycle && {
      lifecycle: LIFECYCLE_LEGEND.map(({ key, labelKey }) => ({
        label: t(labelKey),
        sample: { form: 'box', ink: tokens.lifecycle[key].border, fill: tokens.lifecycle[key].bg },
      })),
    }),
  }
}

function coloursOf({ colourBy, bands = [], theme, t }: LegendContext, diagram: StoredDiagram) {
  const colours = tokensOf(theme)
  const shown = bands.filter(({ faded }) => !faded)
  if (!colourBy || shown.length === 0) return undefined
  return {
    label: overlayTitle(colourBy, aspectConfigFor(diagram), t, bands),
    bands: shown.map((band): Swatch => {
      const { ink, on, index } = overlayMark(band, (name) => colours[name])
      return { label: overlayBandLabel(band, t), sample: { form: 'tag', ink: on, fill: ink, index } }
    }),
  }
}

const cardLabels = (t: Translate) => ({
  aspects: t('export.aspects'),
  lifecycle: t('export.lifecycle'),
})

function notationOf(drawn: ReturnType<typeof drawnKinds>, tokens: BoardTokens, t: Translate): Swatch[] {
  const { boundary, card, component, edge } = tokens
  const container = { ink: component.border, fill: component.bg }
  const around = { ink: card.border, fill: card.bg }
  const samples: readonly (Swatch & { readonly stands: boolean })[] = [
    {
      label: t('key.container'),
      sample: { form: 'box', ...container },
      stands: drawn.has('container'),
    },
    { label: t('key.store'), sample: { form: 'store', ...container }, stands: drawn.has('store') },
    { label: t('key.application'), sample: { form: 'box', ...around }, stands: drawn.has('application') },
    { label: t('key.person'), sample: { form: 'person', ...around }, stands: drawn.has('person') },
    {
      label: t('key.boundary'),
      sample: { form: 'box', ink: boundary.border, fill: boundary.bg },
      stands: true,
    },
    { label: t('key.line'), sample: { form: 'solid', ink: edge.stroke }, stands: drawn.has('line') },
    { label: t('key.unlanded'), sample: { form: 'dashed', ink: edge.stroke }, stands: drawn.has('unlanded') },
  ]
  return samples.filter(({ stands }) => stands)
}

function lineSaid({ number, from, to, label, protocol }: NumberedLine): string {
  return `${number}  ${from} → ${to}${label ? `: ${label}` : ''}${protocol ? ` [${protocol}]` : ''}`
}

/** A legend as it is written along the foot of a picture. */
export function legendRows(legend: Legend | undefined): readonly LegendRow[] {
  if (!legend) return []
  const { colours, labels, aspects, statuses = [], lifecycle = [], notation = [], lines = [] } = legend
  const labelled = (label: string | undefined, row: number) => (row === 0 ? (label ?? '') : '')
  const inRows = (label: string | undefined, swatches: readonly Swatch[], perRow: number) =>
    Array.from({ length: Math.ceil(swatches.length / perRow) }, (_, row) => ({
      label: labelled(label, row),
      swatches: swatches.slice(row * perRow, (row + 1) * perRow),
    }))
  return [
    ...inRows(colours?.label, colours?.bands ?? [], COLOURS_PER_ROW),
    ...(aspects || statuses.length > 0
      ? [{ label: labels.aspects, ...(aspects && { text: aspects }), swatches: statuses }]
      : []),
    ...(lifecycle.length > 0 ? [{ label: labels.lifecycle, swatches: lifecycle }] : []),
    ...inRows(labels.key, notation, NOTATION_PER_ROW),
    ...lines.map((text, row) => ({ label: labelled(labels.lines, row), text })),
  ]
}

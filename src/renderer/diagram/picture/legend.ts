/*
 * Gathers what the picture of a board has to explain, and sets it out in rows. legendFor goes by
 * the kind of diagram: a container board gets a key to its shapes and a numbered list of its
 * lines, another board gets the marks and colours of its cards. Words are translated and colours
 * looked up in the theme at that point, so a Legend can be drawn without model or theme.
 * legendRows then turns it into labelled rows, and leaves out the parts that are absent or empty.
 */
import type { Theme } from '@mui/material/styles'

import { tokensOf } from '#renderer/kit/theme/tokenVariables.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { aspectConfigFor, aspectShortCode } from '#renderer/model/technology/aspectColumns.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ASPECT_STATUS_LABEL } from '../cards/aspectStatuses.ts'
import { marksShown } from '../cards/marksShown.ts'
import { type Notation, NOTATION_LABEL, notationShown } from '../container/notation.ts'
import { diagramLines, type NumberedLine } from '../inspectors/view/boardLines.ts'
import { MEANT, overlayMark } from '../viewSettings/overlayColours.ts'
import { overlayBandLabel, overlayTitle } from '../viewSettings/overlayWords.ts'
import type { Sample } from './drawSample.ts'

export interface Legend {
  /** What the cards are coloured by. */
  readonly colours?: { readonly label: string; readonly bands: readonly Swatch[] } | undefined
  /**
   * Present even where the parts they name are not; key and lines are set for container boards
   * only.
   */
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

/**
 * The label is empty on a row that continues the one above it.
 */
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
  readonly showDeployment?: boolean | undefined
  readonly colourBy?: string | undefined
  readonly bands?: readonly ColourBand[]
  readonly t: Translate
}

/**
 * Names of theme colours by aspect status. The literal types let them index what tokensOf answers.
 */
const STATUS_INK = {
  managed: 'status-managed',
  partial: 'status-partial',
  atRisk: 'status-risk',
  none: 'status-none',
  unset: 'status-unset',
} as const

/**
 * Seven kinds of shape fill rows of 3, 3 and 1.
 */
const NOTATION_PER_ROW = 3
const COLOURS_PER_ROW = 5

/** What the marks, boxes and lines in the picture of a board stand for. */
export function legendFor(
  asked: { readonly legend: boolean; readonly lineList?: boolean },
  context: LegendContext,
  diagram: StoredDiagram,
): Legend | undefined {
  const { model, showStatus, showDeployment = false, t } = context
  const isInside = diagram.kind === 'container'
  const day = diagram.asOf ?? today()
  // On a container board the marks of cards are explained only while statuses are shown. Undefined
  // is fine here, since spreading it below adds nothing.
  const ofCards =
    asked.legend && (!isInside || showStatus)
      ? exportLegendFor(marksShown(model, diagram, day), context)
      : undefined
  if (!isInside) {
    // The lookup has the swatches take their colours from the theme in the context.
    const colours = asked.legend
      ? coloursOf(context, diagram, (name) => tokensOf(context.theme)[name])
      : undefined
    // Labels are given first, because colours can stand without marks on the cards, and then
    // ofCards brings none.
    return ofCards || colours ? { labels: cardLabels(t), ...ofCards, colours } : undefined
  }

  // A container board gets a legend even when neither part is asked for; it then holds labels
  // alone, and legendRows makes no rows of it. The labels must follow ofCards, whose own set lacks
  // key and lines and would otherwise replace them.
  return {
    ...ofCards,
    labels: { ...cardLabels(t), key: t('export.key'), lines: t('export.lines') },
    ...(asked.legend && {
      notation: notationOf(notationShown(model, diagram, { day, showDeployment }), context),
    }),
    ...(asked.lineList && { lines: diagramLines(model, diagram, day).map(lineSaid) }),
  }
}

/** What the marks on the cards stand for; nothing where there are none. */
function exportLegendFor(
  { columns, statuses, phases }: ReturnType<typeof marksShown>,
  { theme, showLifecycle, t }: LegendContext,
): Legend | undefined {
  // Phases that are not shown count as none, so a board with neither aspects nor shown phases has
  // no legend of cards.
  const lifecycle = showLifecycle ? phases : []
  if (columns.length === 0 && lifecycle.length === 0) return undefined
  const colours = tokensOf(theme)
  return {
    labels: cardLabels(t),
    ...(columns.length > 0 && {
      aspects: columns.map((column) => `${aspectShortCode(column)} ${column.label}`).join(' · '),
      statuses: statuses.map((status) => ({
        label: t(ASPECT_STATUS_LABEL[status]),
        sample: { form: status, ink: colours[STATUS_INK[status]] },
      })),
    }),
    lifecycle: lifecycle.map(({ key, labelKey }) => {
      // A pair of colour names, for the edge and for the filling of the box.
      const [ink, fill] = MEANT[key]
      return { label: t(labelKey), sample: { form: 'box', ink: colours[ink], fill: colours[fill] } }
    }),
  }
}

/** What the number and the colour of each card stand for, where a board is coloured. */
export function coloursOf(
  { colourBy, bands = [], t }: Pick<LegendContext, 'bands' | 'colourBy' | 't'>,
  diagram: StoredDiagram,
  colourOf?: Parameters<typeof overlayMark>[1],
): Legend['colours'] {
  // Faded bands and bands without members get no swatch. The title below is still made from the
  // whole list.
  const shown = bands.filter(({ faded, memberIds }) => !faded && memberIds.length > 0)
  if (!colourBy || shown.length === 0) return undefined
  return {
    label: overlayTitle(colourBy, aspectConfigFor(diagram), t, bands),
    bands: shown.map((band): Swatch => {
      // The ink of the mark becomes the ground of the tag, and the colour that goes on it becomes
      // the tag's ink.
      const { ink, on, index } = overlayMark(band, colourOf)
      return { label: overlayBandLabel(band, t), sample: { form: 'tag', ink: on, fill: ink, index } }
    }),
  }
}

const cardLabels = (t: Translate) => ({
  aspects: t('export.aspects'),
  lifecycle: t('export.lifecycle'),
})

function notationOf(drawn: readonly Notation[], { theme, t }: LegendContext): Swatch[] {
  const colours = tokensOf(theme)
  const container = { ink: colours['c4-container-line'], fill: colours['c4-container-fill'] }
  const around = { ink: colours['card-edge'], fill: colours['card-surface'] }
  const line = colours['line-uses']
  // The Record type asks for a sample of every Notation, so a new kind does not compile until it
  // has one here.
  const samples: Readonly<Record<Notation, Sample>> = {
    container: { form: 'box', ...container },
    store: { form: 'store', ...container },
    application: { form: 'box', ...around },
    person: { form: 'person', ...around },
    platform: { form: 'box', ...around },
    boundary: { form: 'box', ink: colours['line-strong'], fill: colours['c4-context-fill'] },
    deployment: { form: 'box', ink: colours['line-runs'], fill: 'transparent' },
    line: { form: 'solid', ink: line },
    unlanded: { form: 'dashed', ink: line },
  }
  // The swatches keep the order in which the drawn kinds came.
  return drawn.map((kind) => ({ label: t(NOTATION_LABEL[kind]), sample: samples[kind] }))
}

/**
 * Reads like "1  web → orders: writes [SQL]", or "2  buyer → web" where the line has neither label
 * nor protocol.
 */
function lineSaid({ number, from, to, label, protocol }: NumberedLine): string {
  return `${number}  ${from} → ${to}${label ? `: ${label}` : ''}${protocol ? ` [${protocol}]` : ''}`
}

/** A legend as it is written along the foot of a picture. */
export function legendRows(legend: Legend | undefined): readonly LegendRow[] {
  if (!legend) return []
  const { colours, labels, aspects, statuses = [], lifecycle = [], notation = [], lines = [] } = legend
  // Only the first row of a part carries its label.
  const labelled = (label: string | undefined, row: number) => (row === 0 ? (label ?? '') : '')
  // Six swatches at five to a row give two rows, the second with one swatch; no swatches give no
  // row at all.
  const inRows = (label: string | undefined, swatches: readonly Swatch[], perRow: number) =>
    Array.from({ length: Math.ceil(swatches.length / perRow) }, (_, row) => ({
      label: labelled(label, row),
      swatches: swatches.slice(row * perRow, (row + 1) * perRow),
    }))
  // This is the order down the foot: colours, aspects, lifecycle, shapes, lines. Aspects put their
  // short codes as text before the statuses, in one row, while a line of the board takes a row to
  // itself.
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

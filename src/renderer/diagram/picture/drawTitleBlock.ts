/*
 * Paints a strip over the foot of a finished canvas: a ground, a rule along its top, a row with
 * the title and its cells, then the rows of the legend. drawTitleBlock scales the pen first, so
 * all that follows counts in pixels of the board, and hands one Strip down to the helpers. The
 * pen's font, fill and letter spacing are shared between them, so a helper sets what it needs
 * before it measures or draws. write answers the width it used, and the legend moves along by
 * that.
 */
import { SCALE } from '#renderer/kit/theme/tokens.ts'
import { px } from '#renderer/kit/theme/tokenVariables.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'

import { drawSample } from './drawSample.ts'
import { type LegendRow, legendRows } from './legend.ts'
import { exportFooterHeight, FOOTER_LEGEND_ROW, type TitleBlock, titleRowHeight } from './titleBlock.ts'

export interface TitleBlockInks {
  readonly panel: string
  readonly ink: string
  readonly inkMuted: string
  readonly border: string
  readonly accent: string
}

/**
 * The least width of a client, author or date cell, and of the title's column as well.
 */
const CELL = 200
const PAD = 16
const SMALL = px('canvas-t-label')
const STRONG = Number(SCALE['fw-strong'])

/** The place that is painted: the strip along the foot of a picture, in pixels of the board. */
interface Strip {
  readonly pen: CanvasRenderingContext2D
  readonly inks: TitleBlockInks
  readonly width: number
  readonly top: number
}

/** Paints the title block on the foot of a picture that has room for it. */
export function drawTitleBlock(
  surface: HTMLCanvasElement,
  block: TitleBlock,
  inks: TitleBlockInks,
  scale: number,
): void {
  const pen = surface.getContext('2d')
  if (!pen) throw new Error('a drawing surface has a pen')
  // The surface must already have this height added at its foot, for the strip covers whatever
  // lies there.
  const height = exportFooterHeight(block)
  const strip: Strip = { pen, inks, width: surface.width / scale, top: surface.height / scale - height }
  pen.save()
  // Replaces the transform instead of adding to it, so one that the surface still carries does not
  // count twice; restore gives it back.
  pen.setTransform(scale, 0, 0, scale, 0, 0)
  pen.fillStyle = inks.panel
  pen.fillRect(0, strip.top, strip.width, height)
  rule(strip, { x: 0, y: strip.top }, { x: strip.width, y: strip.top }, 1.5)
  drawTitleRow(strip, block)
  drawLegend(strip, legendRows(block.legend), strip.top + titleRowHeight(block))
  pen.restore()
}

function drawTitleRow(strip: Strip, block: TitleBlock): void {
  const { labels, author, c4 } = block
  const cells = [
    { label: labels.client, value: block.client },
    ...(author ? [{ label: labels.author, value: author }] : []),
    { label: labels.date, value: block.date ?? today() },
  ]
  const { inks, top } = strip
  // The lines that the title's column will show; the widest decides whether the cells may grow.
  const words = c4 ? [c4.scope, c4.title, `${c4.description}  ${c4.date}`] : [block.title]
  const widths = cellWidths(
    cells.map(({ value }) => widthOf(strip, value)),
    Math.max(...words.map((text) => widthOf(strip, text))),
    strip.width,
  )
  // The title takes what the cells leave: with cells of 332 and 200 on a strip of 1000 it has 468,
  // of which 436 are for text.
  const titleWidth = Math.max(CELL, strip.width - widths.reduce((sum, width) => sum + width, 0))
  const room = titleWidth - 2 * PAD
  // Text is placed by its baseline. drawCell starts from the same one, so the first lines of title
  // and cells stand level.
  const baseline = top + PAD + 9
  if (c4) {
    write(strip, c4.scope, PAD, baseline, { ink: inks.accent, weight: STRONG, room })
    write(strip, c4.title, PAD, baseline + 21, { size: px('canvas-t-lg'), weight: STRONG, room })
    write(strip, `${c4.description}  ${c4.date}`, PAD, baseline + 40, { ink: inks.inkMuted, room })
  } else {
    drawCell(strip, { label: labels.title, value: block.title }, PAD, room)
  }
  let x = titleWidth
  cells.forEach((cell, index) => {
    const width = widths[index]!
    rule(strip, { x, y: top }, { x, y: top + titleRowHeight(block) }, 1)
    drawCell(strip, cell, x + PAD, width - 2 * PAD)
    x += width
  })
}

/** All cells are of one width, but for long values where the title can spare the room. */
export function cellWidths(values: readonly number[], title: number, width: number): readonly number[] {
  // A value 300 wide asks for 332 with its padding, and one of 80 still gets 200.
  const whole = values.map((value) => Math.max(CELL, Math.ceil(value) + 2 * PAD))
  // The title's own need is the start of the sum. If the total is too wide, no cell grows, not
  // even one that would fit alone.
  const taken = whole.reduce((sum, each) => sum + each, title + 2 * PAD)
  return taken <= width ? whole : values.map(() => CELL)
}

/**
 * Measures in the lettering that drawCell gives to values; the two must change together. It leaves
 * its font on the pen, which write then replaces.
 */
function widthOf({ pen }: Strip, value: string): number {
  pen.font = `${STRONG} ${px('t-body')}px ${SCALE['font-ui']}`
  return pen.measureText(value).width
}

function drawCell(strip: Strip, { label, value }: { label: string; value: string }, x: number, room: number) {
  const baseline = strip.top + PAD + 9
  // Spacing counts in measureText too, so it is set before write fits the label, and taken off
  // again before the value.
  strip.pen.letterSpacing = '0.04em'
  write(strip, label.toUpperCase(), x, baseline, { ink: strip.inks.inkMuted, room })
  strip.pen.letterSpacing = '0px'
  write(strip, value, x, baseline + 19, { size: px('t-body'), weight: STRONG, room })
}

function drawLegend(strip: Strip, rows: readonly LegendRow[], top: number): void {
  const baselineOf = (row: number) => top + FOOTER_LEGEND_ROW * row + 10
  // Labels are written first, since their widths tell where the column beside them starts. A
  // continued row has an empty label and takes no width.
  const labels = rows.map(({ label }, row) =>
    write(strip, label, PAD, baselineOf(row), { ink: strip.inks.inkMuted }),
  )
  const start = PAD + Math.max(0, ...labels) + 12
  rows.forEach((row, index) => drawLegendRow(strip, row, start, baselineOf(index)))
}

function drawLegendRow(
  strip: Strip,
  { text, swatches = [] }: LegendRow,
  start: number,
  baseline: number,
): void {
  const end = strip.width - PAD
  let x = start
  if (text) x += write(strip, text, x, baseline, { room: end - x }) + 20
  for (const { sample, label } of swatches) {
    // A swatch that would start beyond the right padding is left out, and the rest of its row with
    // it.
    if (x > end) return
    x += drawSample(strip.pen, sample, x, baseline - 9) + 5
    x += write(strip, label, x, baseline) + 16
  }
}

function rule(
  { pen, inks }: Strip,
  from: { x: number; y: number },
  to: { x: number; y: number },
  width: number,
) {
  pen.strokeStyle = inks.border
  pen.lineWidth = width
  // Without a new path, stroke would paint the earlier rules again in this width.
  pen.beginPath()
  pen.moveTo(from.x, from.y)
  pen.lineTo(to.x, to.y)
  pen.stroke()
}

interface Lettering {
  readonly ink?: string
  readonly size?: number
  readonly weight?: number
  /** Beyond it the text is cut. */
  readonly room?: number
}

/** Answers how wide the text became. */
function write(
  { pen, inks }: Strip,
  text: string,
  x: number,
  baseline: number,
  { ink = inks.ink, size = SMALL, weight = 400, room = Infinity }: Lettering = {},
): number {
  // The font comes before the measuring, which depends on it.
  pen.font = `${weight} ${size}px ${SCALE['font-ui']}`
  pen.fillStyle = ink
  const widthOf = (words: string) => pen.measureText(words).width
  const fitting = fitText(text, room, widthOf)
  pen.fillText(fitting, x, baseline)
  return widthOf(fitting)
}

export function fitText(text: string, room: number, widthOf: (words: string) => number): string {
  if (widthOf(text) <= room) return text
  // Splits by code points, so a character made of two code units is not cut in half.
  const letters = Array.from(text)
  while (letters.length > 1 && widthOf(`${letters.join('')}…`) > room) letters.pop()
  return `${letters.join('')}…`
}

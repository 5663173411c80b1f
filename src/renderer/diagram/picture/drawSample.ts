import { SCALE } from '#renderer/kit/theme/tokens.ts'
import type { AspectStatus } from '#renderer/model/kinds/element.ts'

/** What stands for a thing in a legend, drawn as the board draws the thing. */
export interface Sample {
  readonly form: 'box' | 'dashed' | 'person' | 'solid' | 'store' | 'tag' | keyof typeof MARKS
  readonly ink: string
  readonly fill?: string
  /** What a tag says. */
  readonly index?: number
}

const BOX = { width: 22, height: 11 }

interface Drawn {
  readonly filled?: string
  readonly drawn?: string
}

/** The marks of the cards, on a grid of 12. */
const MARKS = {
  managed: { filled: 'M1.5 6a4.5 4.5 0 1 0 9 0a4.5 4.5 0 1 0-9 0z' },
  partial: { filled: 'M6 2a4 4 0 0 0 0 8z', drawn: 'M2 6a4 4 0 1 0 8 0a4 4 0 1 0-8 0z' },
  atRisk: { filled: 'M6 1.2L11 10.5H1z' },
  none: { drawn: 'M2.2 6a3.8 3.8 0 1 0 7.6 0a3.8 3.8 0 1 0-7.6 0z' },
  unset: { drawn: 'M2.5 6h7' },
} satisfies Readonly<Record<AspectStatus | 'unset', Drawn>>

/** Answers how wide it is. */
export function drawSample(pen: CanvasRenderingContext2D, sample: Sample, x: number, top: number): number {
  const { form, ink, fill = ink, index } = sample
  pen.save()
  pen.translate(x, top)
  pen.lineWidth = 1
  pen.strokeStyle = ink
  pen.fillStyle = fill
  try {
    if (form === 'solid' || form === 'dashed') return drawLine(pen, form)
    if (form === 'tag') return drawTag(pen, String(index), ink)
    if (form === 'box' || form === 'person' || form === 'store') return drawBox(pen, form)
    const { filled, drawn }: Drawn = MARKS[form]
    pen.lineWidth = 1.4
    if (filled) pen.fill(new Path2D(filled))
    if (drawn) pen.stroke(new Path2D(drawn))
    return 12
  } finally {
    pen.restore()
  }
}

function drawBox(pen: CanvasRenderingContext2D, form: 'box' | 'person' | 'store'): number {
  const { width, height } = BOX
  pen.beginPath()
  pen.roundRect(0, 0, width, height, form === 'person' ? height / 2 : 2)
  pen.fill()
  pen.stroke()
  if (form === 'store') strokeFrom(pen, 0, 3, width)
  return width
}

/** The number of a colour, as the cards carry it. */
function drawTag(pen: CanvasRenderingContext2D, words: string, ink: string): number {
  const size = 14
  pen.translate(0, -2)
  pen.beginPath()
  pen.roundRect(0, 0, size, size, 2)
  pen.fill()
  pen.fillStyle = ink
  pen.font = `${SCALE['fw-strong']} ${SCALE['canvas-t-label']} ${SCALE['font-ui']}`
  pen.textAlign = 'center'
  pen.fillText(words, size / 2, size - 3.5)
  return size
}

function drawLine(pen: CanvasRenderingContext2D, form: 'dashed' | 'solid'): number {
  const tip = BOX.width
  const middle = BOX.height / 2
  if (form === 'dashed') pen.setLineDash([4, 3])
  strokeFrom(pen, 0, middle, tip - 6)
  pen.fill(new Path2D(`M${tip} ${middle}l-7-3.5v7z`))
  return tip
}

function strokeFrom(pen: CanvasRenderingContext2D, x: number, y: number, length: number): void {
  pen.beginPath()
  pen.moveTo(x, y)
  pen.lineTo(x + length, y)
  pen.stroke()
}

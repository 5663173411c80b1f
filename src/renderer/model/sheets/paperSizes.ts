import type { DiagramDefinition } from '../kinds/diagram.ts'

/** The papers that views are printed on, lying down. */
const PRINT_PAPERS = [
  { name: 'A4', widthMm: 297, heightMm: 210 },
  { name: 'A3', widthMm: 420, heightMm: 297 },
  { name: 'A2', widthMm: 594, heightMm: 420 },
  { name: 'A1', widthMm: 841, heightMm: 594 },
  { name: 'A0', widthMm: 1189, heightMm: 841 },
] as const

export type PrintPaper = (typeof PRINT_PAPERS)[number]
export type PaperSize = PrintPaper['name']

export const PAPER_SIZES: readonly PaperSize[] = PRINT_PAPERS.map(({ name }) => name)
export const DEFAULT_PAPER: PaperSize = 'A2'

const PIXELS_PER_MM = 96 / 25.4

export function isPaperSize(value: unknown): value is PaperSize {
  return PAPER_SIZES.some((paper) => paper === value)
}

export function paperWidth(paper: PaperSize): number {
  return Math.round(paperNamed(paper).widthMm * PIXELS_PER_MM)
}

export function paperHeight(paper: PaperSize): number {
  return Math.round(paperNamed(paper).heightMm * PIXELS_PER_MM)
}

export function paperNamed(paper: PaperSize): PrintPaper {
  return PRINT_PAPERS.find(({ name }) => name === paper)!
}

export function paperOfWidth(width: number): PaperSize | undefined {
  return PAPER_SIZES.find((paper) => paperWidth(paper) === width)
}

type Sheet = Pick<DiagramDefinition, 'paper'>

/** The paper for which the names of a sheet are laid out; nothing where they are to fit their own width. */
export function sheetPaper({ paper }: Sheet): PaperSize | undefined {
  if (paper === 'fit') return undefined
  return isPaperSize(paper) ? paper : DEFAULT_PAPER
}

export function sheetPaperWidth(sheet: Sheet): number | undefined {
  const paper = sheetPaper(sheet)
  return paper && paperWidth(paper)
}

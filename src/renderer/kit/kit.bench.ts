import type { Measure, Measures } from '#test/drivers/measure.ts'
import { openMeasured } from '#test/drivers/measuredPage.ts'

/** Long lists and grids beside plain elements with the same text, on a built page in a real browser. */
export default async function measures(): Promise<Measures> {
  const { page, close } = await openMeasured('kit')

  const beside = (what: string, work: 'mount' | 'filter', ours: string, plain: string): Measure => ({
    what,
    ours: () => page.evaluate(`works.${work}('${ours}')`),
    plain: () => page.evaluate(`works.${work}('${plain}')`),
    most: 1.5,
  })
  return {
    rows: [
      beside('mount a list of 2,000 rows', 'mount', 'list', 'plainList'),
      beside('filter a list of 2,000 rows, and show all again', 'filter', 'list', 'plainList'),
      beside('mount a matrix of 100 x 100 cells', 'mount', 'matrix', 'plainMatrix'),
      beside('filter a matrix of 100 x 100 cells, and show all again', 'filter', 'matrix', 'plainMatrix'),
    ],
    close,
  }
}

/*
 * Measures keys typed into a long document, in the editor and in a plain field, so that one can be
 * held against the other. Both runs share one page, and each opens its own field before it types.
 */
import type { Measures } from '#test/drivers/measure.ts'
import { openMeasured } from '#test/drivers/measuredPage.ts'

const WORDS = 'the meter hangs behind the stairs'

/** Writing in a long document, beside a bare text field with the same text. */
export default async function measures(): Promise<Measures> {
  const { page, close } = await openMeasured('pages/documents')

  async function write(where: 'ours' | 'plain') {
    await page.evaluate(`works.open('${where}')`)
    await page.getByRole('textbox').waitFor()
    await page.evaluate('works.write()')
    // The keys come 60 ms apart, which leaves time between them for the page to paint.
    await page.keyboard.type(WORDS, { delay: 60 })
    return page.evaluate('works.middle()')
  }
  return {
    rows: [
      {
        what: 'a key in a document of 200 kB, from press to paint',
        unit: 'ms',
        ours: () => write('ours'),
        plain: () => write('plain'),
        most: 1.5,
      },
    ],
    close,
  }
}

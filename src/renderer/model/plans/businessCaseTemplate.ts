import type { Translate } from '#shared/words/interpolate.ts'

const YEARS = [0, 1, 2, 3, 4, 5]

/** A new business case, for a person to fill in. */
export function businessCaseTemplate(t: Translate): string {
  const empty = YEARS.map(() => '')
  return [
    '```business-case',
    // Whatever the language, the two keys are read by these words.
    'currency: EUR',
    'discount rate: 10%',
    '',
    ...table(
      [t('doc.businessCaseLine'), ...YEARS.map((year) => t('doc.businessCaseYear', { year }))],
      [t('doc.businessCaseInvestment'), ...empty],
      [t('doc.businessCaseBenefit'), ...empty],
    ),
    '',
    ...table(
      [t('doc.businessCaseCriterion'), t('doc.businessCaseWeight'), t('doc.businessCaseRating')],
      ['', '', ''],
    ),
    '```',
  ].join('\n')
}

/** In Markdown, with its columns under each other. */
function table(...rows: readonly [readonly string[], ...(readonly string[])[]]): readonly string[] {
  const widths = rows[0].map((_, at) => Math.max(...rows.map((row) => row[at]!.length)))
  const line = (cells: readonly string[]) => `| ${cells.join(' | ')} |`
  const [head, ...body] = rows.map((row) => line(row.map((cell, at) => cell.padEnd(widths[at]!))))
  return [head!, line(widths.map((width) => '-'.repeat(width))), ...body]
}

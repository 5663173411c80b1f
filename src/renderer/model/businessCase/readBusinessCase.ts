import { given } from '#shared/given.ts'

import { readAmount, readRate } from './readAmount.ts'
import { cells, tablesIn } from './tablesIn.ts'

/** A business case as somebody wrote it into a text. */
export interface BusinessCase {
  readonly currency?: string
  readonly discountRate?: number
  readonly periods: readonly string[]
  /** Each with an amount for every period. Without a line there is nothing to count. */
  readonly lines: readonly { readonly name: string; readonly amounts: readonly number[] }[]
  readonly criteria: readonly { readonly name: string; readonly weight: number; readonly score: number }[]
  /** Whatever holds a digit and is not counted, as it was written. */
  readonly unread: readonly string[]
}

/** Few characters can ask for a great many cells, which would keep the page busy for minutes. */
const MOST_AMOUNTS = 10_000
/** It is written again in every cell. */
const LONGEST_CURRENCY = 40

const FENCE = '```'

/** What stands in the first business case of a Markdown text. */
export function businessCaseFence(markdown: string): string | undefined {
  const lines = markdown.split(/\r?\n/)
  const opening = lines.findIndex((line) => line.trim() === `${FENCE}business-case`)
  if (opening < 0) return undefined
  const rest = lines.slice(opening + 1)
  const closing = rest.findIndex((line) => line.trim() === FENCE)
  return rest.slice(0, closing < 0 ? undefined : closing).join('\n')
}

export function readBusinessCase(body: string): BusinessCase {
  const written = body.split(/\r?\n/)
  const [money = { header: '', rows: [] }, judged = { rows: [] }] = tablesIn(written)
  const periods = cells(money.header).slice(1)
  const rows = periods.length * money.rows.length > MOST_AMOUNTS ? [] : money.rows

  const unread: string[] = []
  function leftOut(cell: string) {
    if (/\p{N}/u.test(cell)) unread.push(cell)
  }
  function amountOf(cell: string): number {
    const amount = readAmount(cell)
    if (amount === undefined) leftOut(cell)
    return amount ?? 0
  }

  const keys = keysOf(written)
  const rate = keys.get('discount rate')
  const discountRate = rate === undefined ? undefined : readDiscountRate(rate)
  if (rate !== undefined && discountRate === undefined) leftOut(rate)

  const lines = rows.flatMap((row) => {
    const [name = '', ...amounts] = cells(row)
    // An amount without a line or a period belongs nowhere.
    amounts.slice(name === '' ? 0 : periods.length).forEach(leftOut)
    if (name === '' || amounts.length === 0) return []
    return { name, amounts: periods.map((_, at) => amountOf(amounts[at] ?? '')) }
  })
  const criteria = judged.rows.flatMap((row) => {
    const [name = '', weight, score] = cells(row)
    if (name === '' || weight === undefined || score === undefined) return []
    return { name, weight: amountOf(weight), score: amountOf(score) }
  })

  return {
    ...given({ currency: keys.get('currency')?.slice(0, LONGEST_CURRENCY) || undefined, discountRate }),
    periods,
    lines,
    criteria: criteria.filter(({ weight }) => weight > 0),
    unread,
  }
}

/** What is said before the first table, by its key in small letters. */
function keysOf(lines: readonly string[]): ReadonlyMap<string, string> {
  const table = lines.findIndex((line) => line.includes('|'))
  const said = (table < 0 ? lines : lines.slice(0, table)).filter((line) => line.includes(':'))
  return new Map(
    said.map((line) => {
      const colon = line.indexOf(':')
      return [line.slice(0, colon).trim().toLowerCase(), line.slice(colon + 1).trim()]
    }),
  )
}

/** Nothing can lose all its worth, or more, in every period. */
function readDiscountRate(text: string): number | undefined {
  const rate = readRate(text)
  return rate !== undefined && rate > -1 ? rate : undefined
}

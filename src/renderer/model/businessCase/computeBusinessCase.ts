import { given } from '#shared/given.ts'

import type { BusinessCase } from './readBusinessCase.ts'

/** The highest score that a criterion can get. */
const SCORE_SCALE = 5

export type BusinessCaseFigures = ReturnType<typeof computeBusinessCase>

/** What a business case comes to, as far as it can be said. */
export function computeBusinessCase({ periods, lines, criteria, discountRate }: BusinessCase) {
  const net = periods.map((_, at) => exact(sumOf(lines.map(({ amounts }) => amounts[at]!))))
  let sum = 0
  const cumulative = net.map((amount) => (sum = exact(sum + amount)))

  const amounts = lines.flatMap((line) => line.amounts)
  const totalIn = exact(sumOf(amounts.filter((amount) => amount > 0)))
  const totalOut = exact(-sumOf(amounts.filter((amount) => amount < 0)))
  const hasCosts = totalOut > 0

  return {
    net,
    cumulative,
    totalIn,
    totalOut,
    ...given({
      npv: discountRate === undefined || net.length === 0 ? undefined : netPresentValue(net, discountRate),
      irr: internalRateOfReturn(net),
      payback: paybackOf(net, cumulative),
      roi: hasCosts ? (totalIn - totalOut) / totalOut : undefined,
      ratio: hasCosts ? totalIn / totalOut : undefined,
      score: criteria.length === 0 ? undefined : scoreOf(criteria),
    }),
  }
}

const sumOf = (amounts: readonly number[]) => amounts.reduce((sum, amount) => sum + amount, 0)

/** Cents do not add up exactly, and a case that just pays back would seem not to. */
const exact = (sum: number) => Number(sum.toFixed(6))

/** The first period is worth its full amount. */
function netPresentValue(amounts: readonly number[], rate: number): number {
  return amounts.reduceRight((later, amount) => amount + later / (1 + rate), 0)
}

/** The rate at which gains and losses weigh the same. */
function internalRateOfReturn(amounts: readonly number[]): number | undefined {
  let [low, high] = [-0.9999, 1000]
  const atLow = netPresentValue(amounts, low)
  const atHigh = netPresentValue(amounts, high)
  if (!Number.isFinite(atLow) || atLow * atHigh >= 0) return undefined

  while (high - low >= 1e-9) {
    const middle = (low + high) / 2
    if (netPresentValue(amounts, middle) > 0 === atLow > 0) low = middle
    else high = middle
  }
  return (low + high) / 2
}

/** After how many periods the case has earned back what it cost, counted from its first loss. */
function paybackOf(net: readonly number[], cumulative: readonly number[]): number | undefined {
  if (net.length === 0) return undefined
  const loss = cumulative.findIndex((sum) => sum < 0)
  if (loss < 0) return 0
  const back = cumulative.findIndex((sum, period) => period > loss && sum >= 0)
  return back < 0 ? undefined : back - 1 - cumulative[back - 1]! / net[back]!
}

function scoreOf(criteria: BusinessCase['criteria']) {
  return {
    total: exact(sumOf(criteria.map(({ weight, score }) => weight * score))),
    max: exact(sumOf(criteria.map(({ weight }) => weight * SCORE_SCALE))),
    scale: SCORE_SCALE,
  }
}

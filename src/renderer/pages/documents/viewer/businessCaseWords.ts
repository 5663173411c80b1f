import type { BusinessCaseFigures } from '#renderer/model/businessCase/computeBusinessCase.ts'
import type { BusinessCase } from '#renderer/model/businessCase/readBusinessCase.ts'
import type { Translate } from '#shared/words/interpolate.ts'

type Write = (value: number) => string

function numberFormat(locale: string, options: Intl.NumberFormatOptions): Write {
  const format = new Intl.NumberFormat(locale, { signDisplay: 'negative', ...options })
  return (value) => format.format(value)
}

/** Writes scores and weights, which may be parts of one. */
export const scoreFormat = (locale: string): Write => numberFormat(locale, { maximumFractionDigits: 6 })

/** Writes whole amounts. The currency is an ISO code, or whatever else somebody wrote for it. */
export function moneyFormat(currency: string | undefined, locale: string): Write {
  const code =
    currency && /^[a-z]{3}$/i.test(currency) ? ({ style: 'currency', currency } as const) : undefined
  const write = numberFormat(locale, { maximumFractionDigits: 0, ...code })
  const before = currency && !code ? `${currency} ` : ''
  return (value) => before + write(Math.round(value))
}

/** What stands under a case, as far as it can be said. */
export function summaryFigures(
  { npv, irr, payback, roi, ratio }: BusinessCaseFigures,
  { currency, discountRate = 0 }: BusinessCase,
  locale: string,
  t: Translate,
): readonly { readonly label: string; readonly value: string }[] {
  const percent = numberFormat(locale, { style: 'percent', maximumFractionDigits: 1 })
  const periods = numberFormat(locale, { maximumFractionDigits: 1 })
  const times = numberFormat(locale, { maximumFractionDigits: 2 })
  const figures: readonly [label: string, figure: number | undefined, write: Write][] = [
    [t('doc.businessCaseNpv', { rate: percent(discountRate) }), npv, moneyFormat(currency, locale)],
    [t('doc.businessCaseIrr'), irr, percent],
    [t('doc.businessCasePayback'), payback, periods],
    [t('doc.businessCaseRoi'), roi, percent],
    [t('doc.businessCaseRatio'), ratio, (value) => `${times(value)}×`],
  ]
  return figures.flatMap(([label, figure, write]) =>
    figure === undefined ? [] : { label, value: write(figure) },
  )
}

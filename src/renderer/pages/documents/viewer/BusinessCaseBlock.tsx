import './businessCase.css'
import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { computeBusinessCase } from '#renderer/model/businessCase/computeBusinessCase.ts'
import { readBusinessCase } from '#renderer/model/businessCase/readBusinessCase.ts'
import { LOCALE } from '#shared/words/languages.ts'

import { moneyFormat, scoreFormat, summaryFigures } from './businessCaseWords.ts'

/** A business case inside a text, with what it comes to. */
export function BusinessCaseBlock({ body }: { body: string }) {
  const { t, language } = useStrings()
  const { read, figures } = useMemo(() => {
    const written = readBusinessCase(body)
    return { read: written, figures: computeBusinessCase(written) }
  }, [body])
  if (read.lines.length === 0) {
    return (
      <div className="md-case">
        <p>{t('doc.businessCaseUnreadable')}</p>
        <pre>{body}</pre>
      </div>
    )
  }

  const locale = LOCALE[language]
  const money = moneyFormat(read.currency, locale)
  const amounts = (row: readonly number[], write = money) =>
    row.map((amount, at) => (
      <td key={at} data-loss={amount < 0 || undefined}>
        {write(amount)}
      </td>
    ))
  const { score } = figures
  const scored = scoreFormat(locale)
  return (
    <div className="md-case">
      <div className="md-case__table" role="group" aria-label={t('plan.tplBusinessCase')} tabIndex={0}>
        <table>
          <thead>
            <tr>
              <th scope="col">{t('doc.businessCaseLine')}</th>
              {read.periods.map((period, at) => (
                <th key={at} scope="col">
                  {period}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {read.lines.map((line, at) => (
              <tr key={at}>
                <th scope="row">{line.name}</th>
                {amounts(line.amounts, (amount) => (amount === 0 ? '' : money(amount)))}
              </tr>
            ))}
          </tbody>
          <tfoot>
            <tr>
              <th scope="row">{t('doc.businessCaseNet')}</th>
              {amounts(figures.net)}
            </tr>
            <tr>
              <th scope="row">{t('doc.businessCaseCumulative')}</th>
              {amounts(figures.cumulative)}
            </tr>
          </tfoot>
        </table>
      </div>
      {read.unread.length > 0 && (
        <p data-unread="">{t('doc.businessCaseUnread', { cells: read.unread.join(' · ') })}</p>
      )}
      <dl>
        {summaryFigures(figures, read, locale, t).map(({ label, value }) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      {score && (
        <div>
          <p>
            {t('doc.businessCaseScore', { ...score, total: scored(score.total), max: scored(score.max) })}
          </p>
          <ul>
            {read.criteria.map((criterion, at) => (
              <li
                key={at}
              >{`${criterion.name} — ${scored(criterion.score)} × ${scored(criterion.weight)}`}</li>
            ))}
          </ul>
        </div>
      )}
    </div>
  )
}

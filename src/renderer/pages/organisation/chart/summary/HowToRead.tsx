import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** What the marks on the boxes of a chart mean. */
export function HowToRead() {
  const { t } = useStrings()
  return (
    <>
      <dl className="chart-marks">
        <div>
          <dt className="chart__warn">{t('chart.vacant')}</dt>
          <dd>{t('chart.readVacant')}</dd>
        </div>
        <div>
          <dt className="chart__warn">{t('chart.overWords', { share: 200 })}</dt>
          <dd>{t('chart.readOver')}</dd>
        </div>
        <div>
          <dt>{t('unit.managesBadge')}</dt>
          <dd>{t('chart.readManages')}</dd>
        </div>
        <div>
          <dt>
            <span className="chart-marks__ended" />
          </dt>
          <dd>{t('chart.readEnded')}</dd>
        </div>
      </dl>
      <p className="chart-marks__note">{t('chart.readOptional')}</p>
      <p className="chart-marks__note">{t('chart.readLines')}</p>
    </>
  )
}

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { serviceReport } from '#renderer/model/technology/serviceReport.ts'

import { ReportList } from './ReportList.tsx'
import { ReportPage } from './ReportPage.tsx'
import { endText, keptIn, namesOf, serviceSentence } from './reportWords.ts'
import { useOpens, useReported } from './useReported.ts'

/** Who uses a service and would be left without it. */
export function ServiceReportPage() {
  const { t, language } = useStrings()
  const report = useReported(serviceReport)
  const open = useOpens()
  const { service, maintainers = [], realisedBy = [], consumers = [], comesWithHosting = [] } = report ?? {}
  const stranded = new Set(report?.stranded.map(({ id }) => id))
  const rows = [
    ...consumers.map((each) => ({
      end: each,
      via: each.via?.name,
      goes: t(stranded.has(each.id) ? 'service.strandedYes' : 'service.strandedNo'),
    })),
    ...comesWithHosting.map((end) => ({
      end,
      via: t('service.withHosting'),
      goes: t('service.strandedYes'),
    })),
  ]
  return (
    <ReportPage
      kind={t('service.page')}
      missing={t('service.noService')}
      told={
        report &&
        service && {
          heading: t('service.heading', { name: service.name }),
          sentence: serviceSentence(report, t),
          facts: [
            t(service.shared ? 'service.shared' : 'service.ownTeam'),
            ...(service.where === undefined ? [] : [service.where]),
            ...(service.retiredOn === undefined
              ? []
              : [t('service.goesOn', { day: formatDay(service.retiredOn, language) })]),
            maintainers.length > 0
              ? t('service.maintainers', { names: namesOf(maintainers) })
              : t('service.nobody'),
            realisedBy.length > 0
              ? t('service.realisedBy', { names: namesOf(realisedBy) })
              : t('service.nothingRealises'),
          ],
        }
      }
    >
      <ReportList
        title={t('service.consumers')}
        itemLabel={t('service.consumer')}
        columns={[
          { id: 'via', label: t('service.via') },
          { id: 'from', label: t('service.fromScope') },
          { id: 'goes', label: t('service.stranded') },
        ]}
        rows={rows.map(({ end, via, goes }) => ({
          id: end.id,
          text: endText(end, t('service.unknown')),
          cells: { via, from: keptIn(end, t), goes },
        }))}
        empty={t('service.noConsumers')}
        onOpen={open}
      />
    </ReportPage>
  )
}

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PLATFORM_ARCHETYPE_LABEL } from '#renderer/model/kinds/relation.ts'
import { platformReport } from '#renderer/model/technology/platformReport.ts'

import { ReportList } from './ReportList.tsx'
import { ReportPage } from './ReportPage.tsx'
import { endText, namesOf, platformSentence, standingHow } from './reportWords.ts'
import { useOpens, useReported } from './useReported.ts'

/** What stands on a platform and would fall with it. */
export function PlatformReportPage() {
  const { t } = useStrings()
  const report = useReported(platformReport)
  const open = useOpens()
  const { platform, standsOn = [], children = [], standing = [], landings = [] } = report ?? {}
  return (
    <ReportPage
      kind={t('technology.page')}
      missing={t('technology.noPlatform')}
      told={
        report &&
        platform && {
          heading: t('technology.heading', { name: platform.name }),
          sentence: platformSentence(report, t),
          facts: [
            t(PLATFORM_ARCHETYPE_LABEL[platform.platformArchetype]),
            ...(platform.where === undefined ? [] : [platform.where]),
            ...(standsOn.length > 0 ? [t('technology.facts.partOf', { names: namesOf(standsOn) })] : []),
            ...(children.length > 0 ? [t('technology.facts.holds', { names: namesOf(children) })] : []),
          ],
        }
      }
    >
      <ReportList
        title={t('technology.standing')}
        itemLabel={t('technology.name')}
        columns={[
          { id: 'how', label: t('technology.how') },
          { id: 'through', label: t('technology.through') },
          { id: 'from', label: t('service.fromScope') },
        ]}
        rows={standing.map((each) => ({
          id: [each.end.id, each.how, each.via?.id].join('|'),
          text: endText(each.end, t('technology.unknown')),
          cells: {
            how: standingHow(each, t),
            through: each.via?.name ?? each.end.place?.name,
            from: each.end.where,
          },
        }))}
        empty={t('technology.nothing')}
        onOpen={open}
      />
      <ReportList
        title={t('technology.landings')}
        itemLabel={t('technology.line')}
        columns={[
          { id: 'how', label: t('technology.protocol') },
          { id: 'partOf', label: t('technology.partOf') },
        ]}
        rows={landings.map(({ relation, source, target, partOf }) => ({
          id: relation.id,
          text: [source.name, relation.isBidirectional ? '↔' : '→', target.name].join(' '),
          cells: {
            how: [relation.protocol, relation.technology].filter(Boolean).join(' · '),
            partOf: partOf ? (partOf.label ?? partOf.id) : t('technology.itsOwn'),
          },
        }))}
        empty={t('technology.noLandings')}
      />
    </ReportPage>
  )
}

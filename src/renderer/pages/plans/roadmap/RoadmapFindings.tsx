import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DATE_CHECK, isMarkable } from '#renderer/model/checks/checkCatalogue.ts'
import { groupByCheck } from '#renderer/model/checks/groupByCheck.ts'
import { splitMarked } from '#renderer/model/findings/checkMarks.ts'
import { findingTarget } from '#renderer/model/findings/findingTarget.ts'
import { findingWords } from '#renderer/model/findings/findingWords.ts'
import { checkMarkId } from '#renderer/model/kinds/checkMark.ts'
import type { DateFinding } from '#renderer/model/plans/dateFindings.ts'
import { AcceptedFindings } from '#renderer/records/findings/AcceptedFindings.tsx'
import { FindingsList } from '#renderer/records/findings/FindingsList.tsx'
import { MarkAsIntended } from '#renderer/records/findings/MarkAsIntended.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useMayWritePlans } from '../plansAccess.ts'
import { usePlanWrites } from '../usePlanWrites.ts'
import { useRoadmap } from './roadmapContext.ts'
import { keyOfFinding } from './roadmapFacts.ts'

/** What the days of the scope leave open. */
export function RoadmapFindings({ saysNone }: { readonly saysNone: boolean }) {
  const { t, language } = useStrings()
  const { moves } = useParts()
  const { model } = useScopeSession()
  const scope = useScopeUp()
  const writes = usePlanWrites()
  const mayWrite = useMayWritePlans()
  const { findings } = useRoadmap()
  if (findings.length === 0 && !saysNone) return null

  const marks = (model.checkMarks ?? []).map((mark) => ({ scope, mark }))
  const { shown, marked } = splitMarked(findings, marks, (finding) => ({ finding, checkedIn: scope }))
  const sentence = (finding: DateFinding) => findingWords(finding, t, language)
  const remember = `roadmap\0${scope}`
  const openElement = (finding: DateFinding) => {
    const target = findingTarget(finding, model)
    return target?.page === 'element' ? () => moves.go(target) : undefined
  }
  return (
    <section className="roadmap__checks" data-guide="roadmap.findings">
      <h2>{t('check.title')}</h2>
      <FindingsList
        groups={groupByCheck(shown, ({ kind }) => DATE_CHECK[kind])}
        keyOf={keyOfFinding}
        sentence={sentence}
        remember={remember}
        actions={{
          openElement,
          openRow: openElement,
          openPlan: ({ subject, id }) =>
            subject === 'transition' ? () => moves.go({ page: 'plan', id }, { over: true }) : undefined,
          acceptInterface: ({ kind, id }) =>
            kind === 'impliedInterface' && mayWrite ? () => void writes.acceptInterface(id) : undefined,
        }}
        more={(finding) =>
          mayWrite &&
          isMarkable(DATE_CHECK[finding.kind]) && (
            <MarkAsIntended
              sentence={sentence(finding)}
              onMark={(reason) => writes.markIntended(finding, reason)}
            />
          )
        }
        accepted={
          <AcceptedFindings
            remember={remember}
            items={marked.map(({ item, mark }) => ({
              key: keyOfFinding(item),
              sentence: sentence(item),
              on: mark.on,
              ...(mark.reason !== undefined && { reason: mark.reason }),
              ...(mayWrite && { onTakeBack: () => void writes.takeBackMark(checkMarkId(mark)) }),
            }))}
          />
        }
        empty={<p>{t('check.none')}</p>}
      />
      <p className="roadmap__note">{t('check.staleness')}</p>
    </section>
  )
}

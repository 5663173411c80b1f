import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageHead } from '#renderer/kit/pages/PageHead.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { useConway } from './conwayParts.ts'
import type { ConwaySum } from './conwaySum.ts'

interface VerdictProps {
  /** The type under whose units the owners are shown. */
  readonly groupBy: UnitType | undefined
}

/** The map in one sentence, with the counts behind it. */
export function Verdict({ groupBy }: VerdictProps) {
  const { t, language } = useStrings()
  const { day, here, map, sum } = useConway()
  const { units } = here.at.organisation
  const rollsUp = map.groups.some(
    ({ unitId }) => recordsById(units).get(unitId ?? '')?.unitTypeId === groupBy?.id,
  )
  const { bothEnds, unjudged } = sum
  return (
    <div className="conway__verdict" data-guide="conway.verdict">
      <PageHead title={heading(sum, formatDay(day, language), t)} meta={counted(sum, t)}>
        {bothEnds > 0 && (
          <p>
            {plural(t, { one: 'conway.sum.bothEnds.one', other: 'conway.sum.bothEnds.other' }, bothEnds, {
              unjudged,
            })}
          </p>
        )}
        {groupBy && !rollsUp && <p>{t('conway.noRollUp', { type: groupBy.name })}</p>}
      </PageHead>
    </div>
  )
}

function heading(sum: ConwaySum, day: string, t: Translate) {
  const { accepted, applications, attention, lowCoverage, noOwner } = sum
  if (lowCoverage) return t('conway.verdict.low', { noOwner, applications })
  // Of what is intended nobody said how it works together.
  if (attention === 0) return t(accepted > 0 ? 'conway.verdict.settled' : 'conway.verdict.linesUp', { day })
  return plural(
    t,
    { one: 'conway.verdict.attention.one', other: 'conway.verdict.attention.other' },
    attention,
  )
}

function counted(sum: ConwaySum, t: Translate): string {
  const { accepted, agree, interfaces, judged, judgedUnsaid: unsaid, noOwner, unjudged, unused } = sum
  const said = (count: number, one: string, other: string) => count > 0 && plural(t, { one, other }, count)
  const parts = sum.lowCoverage
    ? [
        interfaces > 0 &&
          t('conway.sum.low', { noOwner, applications: sum.applications, unjudged, interfaces }),
        judged > 0 && t('conway.sum.judged', { judged, unsaid }),
      ]
    : [
        said(agree, 'conway.sum.agree.one', 'conway.sum.agree.other'),
        said(unused, 'conway.sum.unused.one', 'conway.sum.unused.other'),
        said(accepted, 'conway.sum.accepted.one', 'conway.sum.accepted.other'),
        noOwner > 0 && interfaces > 0 && t('conway.sum.noOwner', { noOwner, unjudged, interfaces }),
      ]
  return parts.filter(Boolean).join(' ')
}

import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { groupByCheck } from '#renderer/model/checks/groupByCheck.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { BeforeAndAfter } from '#renderer/model/organisation/planReorganisation.ts'
import { FindingsList } from '#renderer/records/findings/FindingsList.tsx'
import { useFindingMarks } from '#renderer/records/findings/useFindingMarks.tsx'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { usePlan } from '../planContext.ts'
import { type OpenLine, stillOpen } from './stillOpen.ts'
import type { PlanOrganisation } from './usePlanOrganisation.ts'

interface StillOpenProps {
  readonly facts: PlanOrganisation
  readonly days: BeforeAndAfter
}

/** What is left to do once the plan has landed. */
export function StillOpen({ facts, days }: StillOpenProps) {
  const { t, language } = useStrings()
  const { moves } = useParts()
  const { plan } = usePlan()
  const lines = useOpenLines({ facts, days })
  const remember = `plan\0${facts.scope}\0${plan.id}`
  const { shown, more, accepted } = useFindingMarks(lines, {
    checkedOf: ({ finding }) => finding && { finding },
    sentence: ({ text }) => text,
    remember,
  })
  const open = (id: string | undefined) => {
    const scope = id === undefined ? undefined : (facts.at.unitAt(id)?.scope ?? facts.scope)
    return id === undefined || scope === undefined
      ? undefined
      : () => moves.go({ scope, page: 'element', id })
  }
  return (
    <Section title={t('move.stillOpen', { day: formatDay(days.after, language) })}>
      <FindingsList
        groups={groupByCheck(shown, ({ key }) => key)}
        keyOf={({ text }) => text}
        sentence={({ text }) => text}
        remember={remember}
        actions={{
          openUnit: ({ unitId }) => open(unitId),
          declareInteraction: ({ unitId }) => open(unitId),
          openUnits: ({ unitId, withId }) =>
            [unitId, withId].flatMap((id) => {
              const onSelect = open(id)
              return id !== undefined && onSelect ? [{ label: facts.unitName(id), onSelect }] : []
            }),
        }}
        more={more}
        accepted={accepted}
        empty={<p>{t('move.stillOpenNone')}</p>}
      />
    </Section>
  )
}

function useOpenLines({ facts, days }: StillOpenProps): readonly OpenLine[] {
  const { t, language } = useStrings()
  const { model } = useScopeSession()
  const { tree } = useParts()
  const nameOfScope = useScopeNames()
  const names = usePersonNames()
  const { index } = tree
  return useMemo(
    () =>
      stillOpen({
        facts,
        days,
        index,
        responsibilities:
          facts.scope === ROOT_SCOPE
            ? (model.responsibilities ?? [])
            : index.operatingModel().responsibilities,
        canonical: names.canonical,
        t,
        language,
        nameOfScope,
        personName: (id) => names.text({ person: id }),
      }),
    [facts, days, index, model.responsibilities, names, t, language, nameOfScope],
  )
}

import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** One role that a person holds, held or will hold. */
export function HeldItem({ held }: { readonly held: HeldAssignment }) {
  const { t, language } = useStrings()
  const { share = 1, acting, from, until, exception } = held
  const terms = [
    share < 1 && t('chart.overWords', { share: Math.round(share * 100) }),
    acting && t('people.heldActing'),
    from !== undefined && t('people.heldFrom', { day: formatDay(from, language) }),
    until !== undefined && t('people.heldUntil', { day: formatDay(until, language) }),
  ].filter(Boolean)
  return (
    <li>
      <PlaceInUnit {...held} />
      {terms.length > 0 && <small> · {terms.join(' · ')}</small>}
      {exception && <small className="people-reader__under">{t('people.heldException')}</small>}
    </li>
  )
}

/** Leads to the unit, on the chart of the scope that keeps it. */
export function PlaceInUnit({ role, unit, unitId }: Pick<HeldAssignment, 'role' | 'unit' | 'unitId'>) {
  const { t } = useStrings()
  const { moves, tree } = useParts()
  const name = t('people.roleIn', { role, unit })
  const scope = tree.index.lookup(unitId)?.master
  if (scope === undefined) return name
  return <NameLink name={name} onPress={() => moves.go({ scope, page: 'chart', select: unitId })} />
}

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'

interface DatesSaidProps {
  readonly role: string
  readonly element: Element
  /** Opens the fields of its days. */
  readonly onDate: () => void
}

/** From when an element is there, or gone. Nothing for one that is only changed. */
export function DatesSaid({ role, element, onDate }: DatesSaidProps) {
  const { t, language } = useStrings()
  const { plan, mayWrite } = usePlan()
  if (role !== 'introduces' && role !== 'retires') return null
  if (isStandIn(element)) return <KeptElsewhere role={role} id={element.id} />

  const { live, retired } = element.lifecycleDates ?? {}
  const [day, dated, undated] =
    role === 'introduces'
      ? [live, 'plan.liveFrom', 'plan.noLiveDay']
      : [retired, 'plan.goneOn', 'plan.noGoneDay']
  if (isDay(day)) return t(dated, { day: formatDay(day, language) })
  // A plan that is abandoned waits for no day.
  if (plan.status === 'abandoned') return t(undated)
  return (
    <>
      <Mark kind="review" /> {mayWrite ? <PanelLink onPress={onDate}>{t(undated)}</PanelLink> : t(undated)}
    </>
  )
}

interface KeptElsewhereProps {
  readonly role: 'introduces' | 'retires'
  readonly id: string
}

/** The scope that defines it says its days. */
function KeptElsewhere({ role, id }: KeptElsewhereProps) {
  const { t, language } = useStrings()
  const { tree } = useParts()
  const { master, retired } = tree.index.lookup(id) ?? {}
  const nameOfScope = useScopeNames()
  if (master === undefined) return t('plan.standInDatesSomewhere')
  const scope = nameOfScope(master)
  return role === 'retires' && isDay(retired)
    ? t('plan.standInGoneOn', { day: formatDay(retired, language), scope })
    : t('plan.standInDates', { scope })
}

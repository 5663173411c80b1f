import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import {
  type ChartUnit,
  type OrgChart,
  unitsHolding,
  wayTo,
} from '#renderer/model/organisation/chartReading.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { ChartFind } from './bar/ChartFind.tsx'
import type { ChartFolds } from './bar/useChartFolds.ts'
import { useChartDrawing } from './chartDrawing.ts'
import type { ChartPageInputs } from './chartPageInputs.ts'
import { ChartOutline } from './tree/ChartOutline.tsx'
import { OrderFoot } from './tree/OrderFoot.tsx'
import { useSiblingOrder } from './tree/useSiblingOrder.ts'

interface ChartSideProps {
  readonly outline: ChartPageInputs['outline']
  readonly chart: OrgChart
  /** The units at the top of what is drawn. */
  readonly top: readonly ChartUnit[]
  readonly folds: ChartFolds
  readonly current: string | undefined
  readonly goTo: (unitId: string) => void
}

/** The units as a list beside their chart, with what finds and orders them. */
export function ChartSide({ outline, chart, top, folds, current, goTo }: ChartSideProps) {
  const { t, language } = useStrings()
  const scope = useScopeUp()
  const names = usePersonNames()
  const { here, day, acts, mayArrange } = useChartDrawing()
  const { landInScopes } = useWritesAcross()
  const [note, setNote] = useState<string>()
  const order = useSiblingOrder({
    here,
    day,
    scope,
    unitId: current,
    isShown: (id) => wayTo(chart.roots, id).length > 0,
    land: mayArrange ? landInScopes : undefined,
  })
  const findMe = () => {
    const me = names.access?.me
    const [unitId] = me === undefined ? [] : unitsHolding(chart, names.canonical(me))
    if (unitId !== undefined) goTo(unitId)
    const missing =
      me === undefined ? t('chart.findMeWho') : t('chart.findMeNone', { day: formatDay(day, language) })
    setNote(unitId === undefined ? missing : undefined)
  }
  return (
    <ChartOutline
      units={top}
      folded={folds.outline}
      onToggle={(id) => folds.toggle('outline', id)}
      current={current}
      onPick={(id) => {
        folds.show(id, 'chart')
        goTo(id)
      }}
      width={outline}
      find={
        <ChartFind
          chart={chart}
          roles={here.at.organisation.roles}
          onUnit={goTo}
          onHolder={(holder, unitId) => {
            goTo(unitId)
            acts.choose(holder, unitId)
          }}
          onMe={findMe}
          note={note}
        />
      }
      foot={
        mayArrange && (
          <OrderFoot order={order} onMove={current === undefined ? undefined : () => acts.move(current)} />
        )
      }
    />
  )
}

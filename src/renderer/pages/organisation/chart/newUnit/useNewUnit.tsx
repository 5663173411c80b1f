import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type OrgChart, wayTo } from '#renderer/model/organisation/chartReading.ts'
import { refusalKey } from '#renderer/model/repositories/writeInScope.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { asRefused } from '#renderer/shell/writing/asRefused.ts'
import { pageOver } from '#shared/places/place.ts'

import { useFollowType } from '../../units/useFollowType.ts'
import { type NewUnitFiled, NewUnitForm, type NewUnitParent, NothingMaySit } from './NewUnitDialog.tsx'
import { type NewUnit, newUnitElement, unitPlaces } from './newUnitOffer.ts'

export interface NewUnitGiven {
  readonly here: UnitViews
  readonly chart: OrgChart
  /** On which the chart is read. */
  readonly day: string
  readonly readOnly: boolean
  /** Takes the chart to a unit. */
  goTo(unitId: string): void
}

interface Asked {
  /** Absent at the top. */
  readonly parentId?: string | undefined
}

export interface NewUnits {
  /** Asks for a unit inside another one, or else at the top. Where none may sit the person hears why. */
  open(parentId?: string): void
  /** Whether a unit of any type may sit in that one. */
  mayHold(unitId: string): boolean
  readonly dialog: ReactNode
}

/** Makes units from a chart; nothing where the chart is only read. */
export function useNewUnit(given: NewUnitGiven): NewUnits | undefined {
  const { here, chart, day, readOnly, goTo } = given
  const { writeIn } = useWritesAcross()
  const followType = useFollowType(here.at, day)
  const { t } = useStrings()
  const chartScope = useScopeUp()
  const { dispatch, ids } = useScopeSession()
  const { moves, organisation: listing, services, writable } = useParts()
  const [opened, open] = useState<Asked>()
  /** Asked for before a unit could be made there, whose maker went to make a type for it. */
  const [waiting, wait] = useState<Asked>()
  const isChartUp = pageOver(usePlace()) === undefined
  /** The unit that was just made, until the chart has it. */
  const made = useRef<string>(undefined)

  const show = useEffectEvent(() => {
    const unitId = made.current
    // The form still writes the types of the scopes served, and hands the focus back as it closes.
    if (opened || waiting || unitId === undefined || wayTo(chart.roots, unitId).length === 0) return
    made.current = undefined
    goTo(unitId)
  })
  useEffect(() => show(), [chart, opened, waiting])
  if (readOnly) return undefined

  const { organisation } = here.at
  const { typeOf, typesIn, refusal } = unitPlaces(organisation, day, t)
  const isReady = waiting && isChartUp && refusal(waiting.parentId) === undefined
  const asked = opened ?? (isReady ? waiting : undefined)

  async function create({ filedIn, ...unit }: NewUnitFiled): Promise<string | undefined> {
    const element = newUnitElement(unit, { id: ids.element(unit.name), parentId: asked?.parentId })
    const command = { type: 'element.create', element }
    made.current = element.id
    if (filedIn === chartScope) {
      if (dispatch(command) === undefined) return t('chart.addNotMade')
    } else {
      const written = await writeIn(filedIn, ({ model }) =>
        model.elements.some(({ id }) => id === element.id) ? undefined : [command],
      ).catch(asRefused(services.failed, 'organisation.newUnit'))
      if (!written.ok) return t(refusalKey(written) ?? 'chart.addNotMade')
    }
    await typeServed(unit)
    return undefined
  }
  async function typeServed({ serves, unitTypeId }: NewUnit): Promise<void> {
    for (const path of serves) await followType(path, unitTypeId)
  }

  const close = () => {
    open(undefined)
    wait(undefined)
  }
  function dialogAt({ parentId }: Asked): ReactNode {
    const parent: NewUnitParent | undefined =
      parentId === undefined
        ? undefined
        : {
            name: here.name(parentId),
            typeName: typeOf(parentId)?.name ?? '',
            scope: here.at.unitAt(parentId)?.scope,
          }
    const reason = refusal(parentId)
    if (reason !== undefined) {
      const way = {
        label: t(organisation.unitTypes.length === 0 ? 'chart.addStartLibrary' : 'chart.addOpenOperating'),
        onOpen() {
          wait({ parentId })
          moves.go({ scope: ROOT_SCOPE, page: 'operating' }, { over: true })
        },
      }
      return <NothingMaySit parent={parent} reason={reason} way={way} onClose={close} />
    }
    const scopes = flattenScopes(listing.tree).map(({ path }) => path)
    return (
      <NewUnitForm
        parent={parent}
        types={typesIn(parentId)}
        scopes={scopes}
        writable={scopes.filter(writable)}
        chartScope={chartScope}
        onCreate={create}
        onMadeAfterAll={(unit) => void typeServed(unit)}
        onClose={close}
      />
    )
  }
  return {
    open: (parentId) => open({ parentId }),
    mayHold: (unitId) => refusal(unitId) === undefined,
    dialog: asked && dialogAt(asked),
  }
}

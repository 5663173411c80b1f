import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { organisationOn } from '#renderer/model/organisation/organisationOn.ts'
import { movedAmongSiblings, orderSteps, siblingOrder } from '#renderer/model/organisation/siblingOrder.ts'
import type { LandedInScopes } from '#renderer/model/repositories/landInScopes.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'
import type { LandInScopes } from '#renderer/shell/writing/useLandInScopes.ts'
import type { Translate } from '#shared/words/interpolate.ts'

const ORDER_BARRIER = 'chart.orderBarrier'

interface OrderGiven {
  readonly here: UnitViews
  readonly day: string
  readonly scope: string
  readonly unitId: string | undefined
  /** Whether the chart shows a unit. */
  isShown(id: string): boolean
  /** Absent where the person may only read. */
  readonly land: LandInScopes | undefined
}

export interface SaidOfOrder {
  readonly text: string
  readonly tone: 'error' | 'ok'
}

export type UnitOrder = NonNullable<ReturnType<typeof useSiblingOrder>>

/** The place of a unit among those of its type beside it, and the way to another; nothing where it has none beside. */
export function useSiblingOrder({ here, day, scope, unitId, isShown, land }: OrderGiven) {
  const nameOfScope = useScopeNames()
  const { t } = useStrings()
  const [writing, setWriting] = useState(false)
  const [told, tell] = useState<{ readonly of: string; readonly said: SaidOfOrder }>()
  const organisation = organisationOn(here.at.organisation, day)
  const order = unitId === undefined ? undefined : siblingOrder(organisation, unitId, isShown)
  if (!order || !land) return undefined

  const { unit, shown, at } = order
  async function move(by: -1 | 1) {
    const steps = orderSteps(movedAmongSiblings(order!, by), here.scopeOf)
    const say = (said: SaidOfOrder) => tell({ of: unit.id, said })
    if (!steps) return say({ text: t('common.pick.notWritten'), tone: 'error' })
    if (steps.size === 0) return undefined
    setWriting(true)
    try {
      say(saidOf(await land!(steps, ORDER_BARRIER), { scope, nameOfScope, t }))
    } catch {
      say({ text: t('common.pick.notWritten'), tone: 'error' })
    } finally {
      setWriting(false)
    }
  }
  const { parentId = '', unitTypeId = '' } = unit
  return {
    type: recordsById(organisation.unitTypes).get(unitTypeId)?.name ?? unitTypeId,
    parent: recordsById(organisation.units).get(parentId)?.name,
    at,
    of: shown.length,
    writing,
    said: told?.of === unit.id ? told.said : undefined,
    move,
  }
}

function saidOf(
  answer: LandedInScopes,
  {
    scope,
    nameOfScope,
    t,
  }: Pick<OrderGiven, 'scope'> & { nameOfScope(path: string): string; readonly t: Translate },
): SaidOfOrder {
  const refused = refusalWords(answer, { s: t, nameOfScope })
  if (refused !== undefined) return { text: refused, tone: 'error' }
  const changed = answer.changed ?? []
  if (changed.length > 1) {
    return { text: t('chart.orderWrittenAcross', { scopes: changed.length }), tone: 'ok' }
  }
  const isHere = changed.every((path) => path === scope)
  return { text: t(isHere ? 'chart.orderWritten' : 'chart.orderWrittenThere'), tone: 'ok' }
}

import { useEffect, useEffectEvent, useMemo, useState } from 'react'

import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { unitFits } from '#renderer/model/organisation/unitMove.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { AT_THE_TOP } from '#renderer/records/scopeFields/scopeChoices.ts'

import { useMovePlan } from '../units/moving/useMovePlan.ts'
import type { ChartMoving } from './chartMoving.ts'
import type { ChartPageInputs } from './chartPageInputs.ts'

/** The move of a unit on the chart, of which the boxes are the places to go to. */
export function useChartMove(
  { takeMoves, readOnly }: ChartPageInputs,
  here: UnitViews,
  onMoved: (unitId: string) => void,
) {
  const [held, hold] = useState<{ readonly unitId: string; readonly parent: string | undefined }>()
  const [moved, setMoved] = useState<{ readonly unitId: string }>()
  const { organisation } = here.at
  const plan = useMovePlan({
    here,
    unitId: held?.unitId ?? '',
    startParent: held?.parent,
    begun: held,
    onMoved(unitId) {
      hold(undefined)
      setMoved({ unitId })
    },
  })
  // The way to its new place is known once the chart is read again.
  const arrive = useEffectEvent(({ unitId }: { readonly unitId: string }) => onMoved(unitId))
  useEffect(() => (moved ? arrive(moved) : undefined), [moved])
  const start = (unitId: string, parent?: string) => hold({ unitId, parent })
  const stop = () => hold(undefined)

  useEffect(() => {
    return readOnly ? undefined : takeMoves((unitId) => hold({ unitId, parent: undefined }))
  }, [takeMoves, readOnly])
  const letGo = (press: KeyboardEvent) => {
    if (press.key !== 'Escape' || keyClaimed(press)) return
    claimKey(press)
    stop()
  }
  // Before the editor around the chart, which lets go of what is selected.
  usePageKeys('afterControls', letGo, held !== undefined)

  const { options, current, parent: target } = plan
  const moving = useMemo((): ChartMoving | undefined => {
    const unit = held && recordsById(organisation.units).get(held.unitId)
    if (!unit) return undefined
    const open = new Set(options.flatMap(({ id, disabled }) => (disabled ? [] : [id])))
    const stateOf = (id: string) => {
      if (id === unit.id) return 'moving'
      if (id === (current ?? AT_THE_TOP)) return 'current'
      if (!open.has(id)) return 'none'
      return unitFits(organisation, unit, id === AT_THE_TOP ? undefined : id) ? 'ok' : 'warn'
    }
    return { stateOf, target }
  }, [held, organisation, options, current, target])
  return { moving, plan, start: readOnly ? undefined : start, stop }
}

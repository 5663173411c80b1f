import { useLayoutEffect, useMemo, useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import type { RailOptions } from '#renderer/model/sheets/stakeholderRail.ts'
import { useSessionSet } from '#renderer/shell/folds/useSessionSet.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

/** Never the id of an element. */
const ALL_UNITS = ' all units'

/**
 * Which units stand among the stakeholders. A stakeholder that becomes a unit stays where the person saw it, for as
 * long as `watching` says that its group is theirs to change.
 */
export function useRail(elements: readonly Element[], key: string, watching: boolean) {
  const { t } = useStrings()
  const { notify } = useParts().services.toasts
  const [kept, keep] = useSessionSet(key)
  const before = useRef(elements)
  const latest = useLatest({ kept, keep, watching, say: () => notify(t('sheet.nowAUnit'), 'info') })
  useLayoutEffect(() => {
    const was = recordsById(before.current)
    before.current = elements
    const now = latest.current
    if (!now.watching) return
    const typed = elements.filter((element) => {
      const { id } = element
      const held = was.get(id)
      return (
        held !== element && held?.kind === 'actor' && isUnit(element) && !isUnit(held) && !now.kept.has(id)
      )
    })
    if (typed.length === 0) return
    now.keep(new Set([...now.kept, ...typed.map(({ id }) => id)]))
    now.say()
  }, [elements, latest])

  const allUnits = kept.has(ALL_UNITS)
  const options = useMemo((): RailOptions => ({ allUnits, kept }), [allUnits, kept])
  return { options, allUnits, toggleAllUnits: () => keep(toggled(kept, ALL_UNITS)) }
}

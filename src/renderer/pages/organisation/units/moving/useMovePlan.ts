import { useMemo, useState } from 'react'

import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { UnitElement } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { unitFits, unitMove, unitsBeside } from '#renderer/model/organisation/unitMove.ts'
import { parentOn } from '#renderer/model/organisation/unitMoves.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { parentChoices } from '#renderer/records/scopeFields/parentChoices.ts'
import { AT_THE_TOP } from '#renderer/records/scopeFields/scopeChoices.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { asRefused } from '#renderer/shell/writing/asRefused.ts'
import { listed } from '#shared/words/listed.ts'

import { movedText } from './moveWords.ts'

/** Why a move that also changed other scopes cannot be undone from here. */
const UNIT_MOVE_BARRIER = 'unitMove.barrier'

export interface MovePlanGiven {
  readonly here: UnitViews
  readonly unitId: string
  /** Under which it was dropped. */
  readonly startParent?: string | undefined
  /** Another record begins another move, for a page that keeps one plan for them all. */
  readonly begun?: object | undefined
  /** The unit stands where the person wanted it. */
  onMoved(unitId: string): void
}

export interface MovePlan {
  readonly here: UnitViews
  readonly unitId: string
  /** As it is chosen: nothing yet, the top, or a unit. */
  readonly parent: string | undefined
  setParent(choice: string): void
  readonly options: readonly GroupedPickerOption[]
  /** Where it stands today; absent at the top. */
  readonly current: string | undefined
  /** The units that could move with it. */
  readonly beside: readonly UnitElement[]
  readonly along: ReadonlySet<string>
  toggleAlong(unitId: string): void
  /** What the move does; absent before a parent is chosen. */
  readonly plan: ReturnType<typeof unitMove> | undefined
  /** Why the last try was not written. */
  readonly said: string | undefined
  readonly busy: boolean
  readonly ready: boolean
  move(): Promise<void>
}

/** What a person puts together before a unit moves to another place. */
export function useMovePlan(given: MovePlanGiven): MovePlan {
  const { here, unitId, startParent, begun, onMoved } = given
  const { landInScopes } = useWritesAcross()
  const nameOfScope = useScopeNames()
  const { t } = useStrings()
  const scope = useScopeUp()
  const { services, todayDay: day } = useParts()
  const [parent, setParent] = useState(startParent)
  const [along, setAlong] = useState<ReadonlySet<string>>(new Set())
  const [said, setSaid] = useState<string>()
  const [busy, setBusy] = useState(false)
  const [of, setOf] = useState(begun)
  if (of !== begun) {
    setOf(begun)
    setParent(startParent)
    setAlong(new Set())
    setSaid(undefined)
  }

  const { organisation } = here.at
  const unit = recordsById(organisation.units).get(unitId)
  const current = unit && parentOn(unit, organisation.moves ?? [], day)
  const beside = useMemo(() => unitsBeside(organisation, unitId, day), [organisation, unitId, day])
  const unitIds = useMemo(
    () => [unitId, ...beside.map(({ id }) => id).filter((id) => along.has(id))],
    [unitId, beside, along],
  )
  const options = useMemo(() => {
    const units = unitIds.flatMap((id) => recordsById(organisation.units).get(id) ?? [])
    const fits = (parentId?: string) => units.every((each) => unitFits(organisation, each, parentId))
    return parentChoices({ organisation, day, unitIds, current, fits, s: t })
  }, [organisation, day, unitIds, current, t])
  const plan = useMemo(() => {
    if (parent === undefined) return undefined
    const parentId = parent === AT_THE_TOP ? undefined : parent
    const scopeOf = (id: string) => here.at.unitAt(id)?.scope
    return unitMove({ organisation, scopeOf, unitIds, parentId, day })
  }, [here, organisation, unitIds, parent, day])
  const ready = plan?.ok === true && plan.moved.length > 0 && !busy

  async function move() {
    if (!ready) return
    setBusy(true)
    setSaid(undefined)
    const answer = await landInScopes(plan.steps, UNIT_MOVE_BARRIER).catch(
      asRefused(services.failed, 'organisation.moveUnit'),
    )
    setBusy(false)
    const refused = movedText(answer, t)
    setSaid(refused)
    if (refused !== undefined) return
    if (answer.ok) services.toasts.notify(doneText(plan.moved, answer.changed), 'success')
    onMoved(unitId)
  }

  /** A unit that is kept elsewhere is written there, where this scope's undo does not reach. */
  function doneText(moved: readonly string[], changed: readonly string[]): string {
    const values = {
      unit: listed(moved.map(here.name), t),
      parent: parent === AT_THE_TOP ? t('unitMove.top') : here.name(parent ?? ''),
      scopes: listed(changed.map(nameOfScope), t),
    }
    const isHere = changed.every((path) => path === scope)
    if (moved.length > 1) return t(isHere ? 'unitMove.doneMany' : 'unitMove.doneManyIn', values)
    return t(isHere ? 'unitMove.done' : 'unitMove.doneIn', values)
  }

  return {
    here,
    unitId,
    parent,
    setParent(choice) {
      setParent(choice)
      setSaid(undefined)
    },
    options,
    current,
    beside,
    along,
    toggleAlong: (id) => setAlong(toggled(along, id)),
    plan,
    said,
    busy,
    ready,
    move,
  }
}

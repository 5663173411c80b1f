import type { UnitDeletion } from '#renderer/diagram/requests/useDeleteRequests.ts'
import type { LazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import type { Command } from '#renderer/model/commands/command.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { addDays } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { refusalKey, type Written } from '#renderer/model/repositories/writeInScope.ts'
import { worldOf } from '#renderer/model/treeIndex/deletionWorld.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import {
  openStep,
  unitDeletion,
  type UnitDeletionPlan,
  unitsChoiceOf,
} from '#renderer/model/treeIndex/unitDeletion.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { operatingModelNow } from './answeredByOf.ts'

/** What the question before the deletion of a unit shows of its plan. */
export interface UnitDeletionPartsProps {
  readonly plan: UnitDeletionPlan
  readonly choice: string
  onChoice(choice: string): void
  readonly names: { readonly [what in 'role' | 'scope' | 'type' | 'unit']: (id: string) => string }
  readonly today: string
  readonly s: Translate
  readonly isAcross?: boolean
  /** Ends the only unit after a last day, in place of deleting it. */
  onEnd?(lastDay: string): void
}

export interface UnitDeletionAt {
  readonly scope: string
  readonly model: StoredModel
  readonly index: TreeIndex
  readonly today: string
  readonly s: Translate
  readonly Parts: LazyPart<UnitDeletionPartsProps>
  nameOfScope(path: string): string
  /** Answers nothing when the change was refused. */
  dispatch(command: Command): unknown
  /** Makes the changes of all scopes, or none. The barrier says why they cannot be undone from here. */
  land(steps: ReadonlyMap<string, readonly Command[]>, barrier: string): Promise<Written>
  onRefused?(text: string): void
}

const DELETE_BARRIER = 'unitDelete.barrier'

/** What a person decides before units are deleted; nothing where none of this scope is among the elements. */
export function unitDeletionSlot(
  at: UnitDeletionAt,
  elementIds: readonly string[],
): UnitDeletion | undefined {
  const { model, scope, today, s, Parts } = at
  const isDeleted = new Set(elementIds)
  const units = model.elements.filter(
    (element) => isDeleted.has(element.id) && isUnit(element) && !isStandIn(element),
  )
  if (units.length === 0) return undefined

  const world = worldOf(at.index, scope, model, today)
  const planFor = (choice = '') => unitDeletion(world, elementIds, unitsChoiceOf(choice), today)
  const first = planFor()
  if (!first) return undefined

  // Fetched ahead; a failure shows where they are drawn, with another try.
  Parts.preload().catch(() => {})
  const names = namesFor(at, unitNames(world.actors))
  const [only] = units.length === 1 ? units : []

  return {
    initial: first.initial,
    render: (choice, onChoice, onDone) => {
      const plan = planFor(choice) ?? first
      const endOn = (lastDay: string) => {
        if (!only) return
        const lifecycleDates = { ...only.lifecycleDates, retired: addDays(lastDay, 1) }
        const isEnded = at.dispatch({ type: 'element.update', id: only.id, patch: { lifecycleDates } })
        if (isEnded) onDone()
      }
      return (
        <Parts
          plan={plan}
          choice={plan.choice}
          onChoice={onChoice}
          names={names}
          today={today}
          s={s}
          isAcross={[...plan.steps.keys()].some((path) => path !== scope)}
          {...(only && { onEnd: endOn })}
        />
      )
    },
    run: (choice, here) => {
      const plan = planFor(choice) ?? first
      const steps = new Map(plan.steps).set(scope, openStep(plan, scope, here))
      at.land(steps, DELETE_BARRIER).then(
        (written) => {
          const isPartial = !written.ok && written.reason === 'partial'
          const refused = isPartial ? 'unitDelete.partly' : refusalKey(written)
          if (refused) at.onRefused?.(s(refused))
        },
        () => at.onRefused?.(s('unitDelete.notDone')),
      )
    },
  }
}

function namesFor(at: UnitDeletionAt, ofUnits: ReadonlyMap<string, string>): UnitDeletionPartsProps['names'] {
  const { index, nameOfScope } = at
  const { roles, unitTypes } = operatingModelNow(at)
  const nameIn = (records: readonly { readonly id: string; readonly name: string }[]) => (id: string) =>
    records.find((record) => record.id === id)?.name ?? id
  return {
    unit: (id) => ofUnits.get(id) ?? index.lookup(id)?.name ?? id,
    role: nameIn(roles),
    type: nameIn(unitTypes),
    scope: nameOfScope,
  }
}

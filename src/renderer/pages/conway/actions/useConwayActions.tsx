import { type ReactNode, useState } from 'react'

import { type Command, transaction } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { compareUnits, unitTypeRank } from '#renderer/model/organisation/ownOrder.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { InteractDialog } from '#renderer/records/interactions/InteractDialog.tsx'
import type { Interacting } from '#renderer/records/interactions/interactionForm.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'

import { PlanDialog } from './PlanDialog.tsx'

type Press = (() => void) | undefined

/** What can be settled from the map. A press that is absent could not land. */
export interface ConwayActions {
  /** Declares how a unit works together, with the other one where it is known. */
  sayHow(unitId: string, otherId?: string): Press
  change(interaction: Relation): Press
  remove(interaction: Relation): Press
  setOwner(applicationId: string, unitId: string): void
  /** Gives parties a unit type each, which makes them units. */
  makeUnits(typeOf: ReadonlyMap<string, string>): void
  /** Puts applications on a plan, so that it takes their interfaces away. */
  planAway(applicationIds: readonly string[]): Press
}

type Asked =
  | { readonly dialog: 'interaction'; readonly interacting: Interacting }
  | { readonly dialog: 'plan'; readonly ids: readonly string[] }

export function useConwayActions(
  readOnly: boolean,
  here: UnitViews,
): { readonly actions: ConwayActions | undefined; readonly dialog: ReactNode } {
  const scope = useScopeUp()
  const nameOfScope = useScopeNames()
  const { writeIn } = useWritesAcross()
  const { services } = useParts()
  const { dispatch, model } = useScopeSession()
  const [asked, ask] = useState<Asked>()
  if (readOnly) return { actions: undefined, dialog: null }

  const { units, unitTypes } = here.at.organisation
  const isUnit = (id: string) => recordsById(units).has(id)
  const named = (id: string) => ({ id, name: here.name(id) })
  const declare = (interacting: Interacting) => () => ask({ dialog: 'interaction', interacting })
  const ownRow = ({ id }: Relation) => {
    const row = recordsById(model.relations).get(id)
    return row?.type === 'interacts' ? row : undefined
  }

  async function changeElements(patches: ReadonlyMap<string, Patch<Element>>) {
    const keptIn = grouped(patches, ([id]) => {
      const path = here.scopeOf(id)
      return path === undefined ? [] : [path]
    })
    for (const [path, kept] of keptIn) {
      const commands = kept.map(([id, patch]): Command => ({ type: 'element.update', id, patch }))
      if (path === scope) {
        dispatch(transaction(commands))
        continue
      }
      try {
        const answer = await writeIn(path, () => commands)
        const refused = refusalWords(answer.ok ? answer : { scope: path, ...answer }, {
          s: services.s,
          nameOfScope,
        })
        if (refused !== undefined) services.toasts.notify(refused, 'error')
      } catch (cause) {
        services.failed('conway.write', cause, 'common.pick.notWritten')
      }
    }
  }

  const actions: ConwayActions = {
    sayHow(unitId, otherId) {
      const ends = otherId === undefined ? [unitId] : [unitId, otherId]
      const from = ends.find(here.heldHere)
      if (from === undefined || !ends.every(isUnit)) return undefined
      return declare({ mode: 'new', from: named(from), with: ends.find((id) => id !== from) })
    },
    change(interaction) {
      const row = ownRow(interaction)
      return row && declare({ mode: 'edit', row, from: named(row.sourceId) })
    },
    remove(interaction) {
      const row = ownRow(interaction)
      return row && (() => void dispatch({ type: 'relation.delete', id: row.id }))
    },
    setOwner: (applicationId, unitId) => void changeElements(new Map([[applicationId, { partyId: unitId }]])),
    makeUnits: (typeOf) =>
      void changeElements(new Map([...typeOf].map(([id, unitTypeId]) => [id, { unitTypeId }]))),
    planAway(applicationIds) {
      // A plan changes what its own scope keeps.
      const ids = [...new Set(applicationIds)].filter(here.heldHere)
      return ids.length === 0 ? undefined : () => ask({ dialog: 'plan', ids })
    },
  }
  const close = () => ask(undefined)
  return {
    actions,
    dialog:
      asked?.dialog === 'interaction' ? (
        <InteractDialog
          interacting={asked.interacting}
          units={units.toSorted(compareUnits(unitTypeRank(unitTypes))).map(({ id }) => named(id))}
          scopeName={nameOfScope(scope)}
          onClose={close}
        />
      ) : (
        asked && <PlanDialog ids={asked.ids} onClose={close} />
      ),
  }
}

import { useMemo, useState } from 'react'

import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { unitsOn } from '#renderer/model/organisation/organisationOn.ts'
import { compareUnits, unitTypeRank } from '#renderer/model/organisation/ownOrder.ts'
import { InteractDialog } from '#renderer/records/interactions/InteractDialog.tsx'
import { type Interacting, otherEnd } from '#renderer/records/interactions/interactionForm.ts'
import {
  type InteractionLine,
  InteractionsSection,
} from '#renderer/records/interactions/InteractionsSection.tsx'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useUnit } from './unitContext.ts'

/** With whom the unit works, as the open scope and others say it. */
export function UnitInteractions() {
  const scope = useScopeUp()
  const { relations } = useScopeSession().model
  const { index } = useParts().tree
  const { unit, here, organisation, day, editable } = useUnit()
  const nameOfScope = useScopeNames()
  const [interacting, setInteracting] = useState<Interacting>()
  const { id, name } = unit

  const lines = useMemo((): readonly InteractionLine[] => {
    const own = relations.filter(
      (row) => row.type === 'interacts' && (row.sourceId === id || row.targetId === id),
    )
    const elsewhere = index
      .rowsOf(id)
      .filter((row) => row.scope !== scope && row.relation.type === 'interacts')
    const otherName = (row: (typeof own)[number]) => here.name(otherEnd(row, id))
    return [
      ...own.map((row) => ({ row, other: otherName(row), editable })),
      ...elsewhere.map(({ scope: keptIn, relation: row }) => ({
        row,
        other: otherName(row),
        keptIn: nameOfScope(keptIn),
        editable: false,
      })),
    ]
  }, [relations, index, scope, id, here, editable, nameOfScope])
  const units = useMemo(
    () =>
      unitsOn(organisation, day)
        .toSorted(compareUnits(unitTypeRank(organisation.unitTypes)))
        .map((unit) => ({ id: unit.id, name: here.name(unit.id) })),
    [organisation, day, here],
  )
  // A unit that is gone stays to be read where it was named.
  const partnerId = interacting?.mode === 'edit' ? otherEnd(interacting.row, id) : id
  const gone = recordsById(units).has(partnerId) ? [] : [{ id: partnerId, name: here.name(partnerId) }]
  return (
    <>
      <InteractionsSection
        lines={lines}
        onDeclare={editable ? () => setInteracting({ mode: 'new', from: { id, name } }) : undefined}
        onEdit={(row) => setInteracting({ mode: 'edit', from: { id, name }, row })}
      />
      {interacting && (
        <InteractDialog
          interacting={interacting}
          units={[...units, ...gone]}
          scopeName={nameOfScope(scope)}
          onClose={() => setInteracting(undefined)}
        />
      )}
    </>
  )
}

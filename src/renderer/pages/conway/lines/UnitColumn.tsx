/*
 * Renders one unit as a button above the cards of its applications, each of which passes its id to
 * choose. The applications come from the map, and a unit that is no column of a grouped map gets
 * those it owns. useRoutes finds columns and cards by the class names given here, so the lines
 * depend on them.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { CanvasName } from '#renderer/kit/marks/CanvasName.tsx'
import { Card } from '#renderer/kit/marks/Card.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { useConway } from '../conwayParts.ts'
import { applicationsOf } from '../onMap.ts'
import { pressing } from './pressing.ts'

interface UnitColumnProps {
  /** Absent for what nobody owns. */
  readonly unitId: string | undefined
  /** The applications at the ends of what is looked at. */
  readonly marked: ReadonlySet<string>
  readonly markedFirst?: boolean
}

/** A unit with the applications in its column. */
export function UnitColumn({ unitId, marked, markedFirst = false }: UnitColumnProps) {
  const { t } = useStrings()
  const { choose, chosen, here, isGrouped, map, nameOf } = useConway()
  const { units, unitTypes } = here.at.organisation
  const type = recordsById(unitTypes).get(recordsById(units).get(unitId ?? '')?.unitTypeId ?? '')
  const applications = applicationsOf(map, unitId)
  // True counts as 1, so marked cards come first. The sort is stable and makes a copy, so the rest
  // keep their order and the map stays untouched.
  const inOrder = markedFirst
    ? applications.toSorted((one, other) => Number(marked.has(other.id)) - Number(marked.has(one.id)))
    : applications
  // React leaves out an attribute that is undefined, so nobody's column has no element id and
  // data-picked is there only while this column is the chosen unit.
  return (
    <div
      className="conway__column"
      data-element-id={unitId}
      data-picked={(chosen.kind === 'unit' && chosen.id === unitId) || undefined}
    >
      <button
        type="button"
        className="conway__unit"
        disabled={unitId === undefined}
        onClick={() => choose(unitId)}
      >
        <small>{type?.name ?? (unitId === undefined ? '' : t('conway.party'))}</small>
        <CanvasName text={nameOf(unitId)} />
      </button>
      {inOrder.map(({ id, name, partyId }) => (
        <Card
          key={id}
          className="conway__application"
          data-element-id={id}
          name={name}
          sub={isGrouped && partyId !== undefined && partyId !== unitId ? nameOf(partyId) : undefined}
          selected={chosen.kind === 'application' && chosen.id === id}
          neighbour={marked.has(id)}
          {...pressing(() => choose(id))}
        />
      ))}
    </div>
  )
}

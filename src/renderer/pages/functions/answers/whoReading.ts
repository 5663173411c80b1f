import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { AnsweringUnit, ResponsibleAnswer } from './sheetResponsible.ts'

/** Who answers for the functions on the day that the sheet is read. */
export interface WhoReading {
  /** The names of those who are no units, while the lens asks for them. */
  others(functionId: string): readonly string[]
  units(functionId: string): readonly HoldingUnit[]
  anybody(functionId: string): boolean
  /** Goes to a scope that a unit serves, or to the unit itself. */
  go(place: Partial<Place>): void
}

export interface HoldingUnit extends AnsweringUnit {
  readonly id: string
  /** It does not serve the scope of the function. */
  readonly outside: boolean
}

interface Asked extends Pick<WhoReading, 'go'> {
  readonly on: Pick<ScopeOnDay, 'elements' | 'ownCoverage'>
  readonly responsible: Pick<ResponsibleAnswer, 'name' | 'serves' | 'unit'>
  /** The lens asks who answers. */
  readonly asked: boolean
}

export function whoOf({ on, responsible, asked, go }: Asked): WhoReading {
  const holders = (functionId: string) => on.ownCoverage(functionId).assignedTo
  const nameOf = (id: string) => recordsById(on.elements).get(id)?.name ?? responsible.name(id) ?? id
  return {
    others: (functionId) =>
      asked ? holders(functionId).flatMap((id) => (responsible.unit(id) ? [] : [nameOf(id)])) : [],
    units: (functionId) =>
      holders(functionId).flatMap((id) => {
        const unit = responsible.unit(id)
        return unit ? [{ ...unit, id, outside: !responsible.serves(id, functionId) }] : []
      }),
    anybody: (functionId) => holders(functionId).length > 0,
    go,
  }
}

/** A place to which the label of a unit leads. */
export interface UnitTarget {
  readonly key: string
  readonly label: string
  readonly place: Partial<Place>
}

/** The scopes that the units serve. One that serves none is shown where it is kept. */
export function unitTargets(units: readonly HoldingUnit[], t: Translate): readonly UnitTarget[] {
  return units.flatMap(({ id, name, serves, keptIn }): readonly UnitTarget[] => {
    if (serves.length > 0) {
      return serves.map((served) => ({
        key: `${id}:${served.scope}`,
        label: units.length > 1 ? `${served.name} · ${name}` : served.name,
        place: { scope: served.scope, page: 'home' },
      }))
    }
    if (keptIn === undefined) return []
    const label = `${name} · ${t('sheet.unitWhereKept')}`
    return [{ key: `unit:${id}`, label, place: { scope: keptIn, page: 'element', id } }]
  })
}

import type { Element } from '#renderer/model/kinds/element.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import type { Organisation } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { unitTypeRank } from '#renderer/model/organisation/ownOrder.ts'
import { typeOfUnit } from '#renderer/model/organisation/slots.ts'
import { mayHaveParent } from '#renderer/model/organisation/unitTypePlaces.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** The types of which a unit may sit there on the day; without a type of the parent, at the top. */
export function typesThatMaySit(
  types: readonly UnitType[],
  parentType: string | undefined,
  day: string,
): readonly UnitType[] {
  const rank = unitTypeRank(types)
  const rankOf = ({ id }: UnitType) => rank.get(id) ?? types.length
  return types
    .filter((type) => runsOn(type, day) && mayHaveParent(type, parentType))
    .toSorted((one, other) => rankOf(one) - rankOf(other))
}

/** Where new units may sit on a day. Without a unit it is the top that is meant. */
export function unitPlaces(
  { units, unitTypes }: Pick<Organisation, 'units' | 'unitTypes'>,
  day: string,
  t: Translate,
) {
  const typeOf = (unitId?: string) => {
    const unit = recordsById(units).get(unitId ?? '')
    return unit && typeOfUnit(unitTypes, unit)
  }
  const typesIn = (parentId?: string) =>
    parentId !== undefined && !typeOf(parentId) ? [] : typesThatMaySit(unitTypes, typeOf(parentId)?.id, day)
  return {
    typeOf,
    typesIn,
    /** Why none may sit there. */
    refusal(parentId?: string): string | undefined {
      if (unitTypes.length === 0) return t('chart.addNoTypes')
      if (typesIn(parentId).length > 0) return undefined
      return parentId === undefined
        ? t('chart.addNoneAtTop')
        : t('chart.addNoneIn', { type: typeOf(parentId)?.name ?? '' })
    },
  }
}

/** A unit inside another one serves what that one does, unless its type spans scopes. */
export function asksServes(type: Pick<UnitType, 'spans'> | undefined, isInside: boolean): boolean {
  return !isInside || type?.spans === true
}

interface Filing {
  readonly isInside: boolean
  /** Where the parent is kept. */
  readonly parentScope?: string | undefined
  readonly serves: readonly string[]
  readonly spans: boolean
  readonly chartScope: string
}

/** Where a new unit is usually filed. */
export function filedInDefault({ isInside, parentScope, serves, spans, chartScope }: Filing): string {
  if (isInside) return parentScope ?? chartScope
  const [only, ...others] = serves
  return only !== undefined && others.length === 0 && !spans ? only : chartScope
}

/** The scope that is preferred, or else the nearest to it that the person may change. */
export function filedInChoice(
  preferred: string,
  chartScope: string,
  writable: readonly string[],
): string | undefined {
  return [preferred, chartScope].find((path) => writable.includes(path)) ?? writable[0]
}

export interface NewUnit {
  readonly name: string
  readonly unitTypeId: string
  readonly serves: readonly string[]
}

export function newUnitElement(
  { name, unitTypeId, serves }: NewUnit,
  { id, parentId }: { readonly id: string; readonly parentId: string | undefined },
): Element {
  return {
    id,
    kind: 'actor',
    name: name.trim(),
    lifecycle: 'live',
    isManaged: false,
    aspects: {},
    unitTypeId,
    ...(parentId !== undefined && { parentId }),
    ...(serves.length > 0 && { scopes: [...serves] }),
  }
}

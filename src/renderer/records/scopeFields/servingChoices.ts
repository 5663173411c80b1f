import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import type { Organisation, UnitElement } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { unitsOn } from '#renderer/model/organisation/organisationOn.ts'
import { compareUnits, unitTypeRank } from '#renderer/model/organisation/ownOrder.ts'
import { type FiledIn, scopesServed } from '#renderer/model/organisation/servedScopes.ts'
import { servesOn } from '#renderer/model/organisation/servingUnits.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { filedInBy } from '#renderer/model/treeIndex/serveScopeBy.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export interface ScopeWords {
  readonly s: Translate
  nameOfScope(path: string): string
}

interface UnitsOffered extends ScopeWords {
  readonly organisation: Organisation
  readonly filedIn: FiledIn
  readonly day: string
  /** Left out of the list. */
  leave?(unit: UnitElement): boolean
  /** Why a unit is listed but cannot be picked. */
  refuse?(unit: UnitElement): string | undefined
}

/** The units of a day to pick from, under the names of their types. */
export function unitChoices(offered: UnitsOffered): readonly GroupedPickerOption[] {
  const { organisation, filedIn, day, s, nameOfScope } = offered
  const types = new Map(organisation.unitTypes.map(({ id, name }) => [id, name]))
  return unitsOn(organisation, day)
    .filter((unit) => isUnit(unit) && !offered.leave?.(unit))
    .toSorted(compareUnits(unitTypeRank(organisation.unitTypes)))
    .map((unit) => {
      const refused = offered.refuse?.(unit)
      const kept = filedIn(unit.id)
      const place = kept === undefined ? undefined : scopeTrail(kept, nameOfScope)
      return {
        id: unit.id,
        label: unitNames(organisation.units).get(unit.id) ?? unit.name,
        group: types.get(unit.unitTypeId ?? '') ?? s('common.pick.otherUnits'),
        note: refused ?? (place && s('common.pick.filedIn', { scope: place })),
        disabled: refused !== undefined,
      }
    })
}

/** The units that may come to serve a scope; without a path one that is still to be made. */
export function servingChoicesOf(
  index: Pick<TreeIndex, 'organisation' | 'units'>,
  path: string | undefined,
  day: string,
  words: ScopeWords,
): readonly GroupedPickerOption[] {
  const organisation = index.organisation()
  const filedIn = filedInBy(index)
  const types = recordsById(organisation.unitTypes)
  return unitChoices({
    ...words,
    organisation,
    filedIn,
    day,
    leave: ({ id }) =>
      path !== undefined && servesOn(organisation, id, (served) => served === path, day, filedIn),
    refuse(unit) {
      const type = types.get(unit.unitTypeId ?? '')
      const isTaken = !type?.spans && scopesServed(unit, filedIn).length > 0
      return isTaken ? words.s('common.pick.servesOne', { type: type?.name ?? '' }) : undefined
    },
  })
}

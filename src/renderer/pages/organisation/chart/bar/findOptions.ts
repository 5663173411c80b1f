import type { PickerOption } from '#renderer/kit/picker/pickerRows.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import {
  type ChartHolder,
  type ChartUnit,
  everyUnit,
  holdersOf,
  type OrgChart,
} from '#renderer/model/organisation/chartReading.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What can be found on a chart; a holder once for each place that they hold. */
export interface FindOption extends PickerOption {
  readonly unit: ChartUnit
  readonly holder?: ChartHolder
}

export function findOptions(
  { roots }: OrgChart,
  {
    roles,
    names,
    t,
  }: {
    readonly roles: readonly Role[]
    readonly names: Pick<PersonNames, 'text'>
    readonly t: Translate
  },
): readonly FindOption[] {
  const units = everyUnit(roots)
  const parents = new Map(units.flatMap((unit) => unit.children.map((child) => [child.id, unit] as const)))
  const roleName = (id: string) => recordsById(roles).get(id)?.name ?? id
  return [
    ...units.map((unit) => {
      const parent = parents.get(unit.id)
      return {
        id: `u:${unit.id}`,
        label: unit.name,
        group: t('chart.findUnits'),
        ...(parent && { detail: t('chart.findIn', { unit: parent.name }) }),
        unit,
      }
    }),
    ...units.flatMap((unit) =>
      holdersOf(unit).map((holder) => ({
        id: `p:${holder.assignment.id}`,
        label: names.text(holder.assignment.person),
        group: t('chart.findPeople'),
        detail: t('chart.assignmentIn', { role: roleName(holder.assignment.roleId), unit: unit.name }),
        unit,
        holder,
      })),
    ),
  ]
}

import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import { byName } from '#shared/order.ts'

export interface ChoiceWords {
  nameInList(application: { readonly id: string; readonly name: string }): string
  nameOfScope(path: string): string
}

/** Every application of the organisation but those given, by name; the open scope knows its own best. */
export function applicationChoices(
  { elements, index, scope }: Pick<ScopeOnDay, 'elements' | 'index' | 'scope'>,
  { nameInList, nameOfScope }: ChoiceWords,
  without: ReadonlySet<string>,
): readonly GroupedPickerOption[] {
  const own = elements.filter((element) => element.kind === 'application' && !isStandIn(element))
  const elsewhere = index.register().filter(({ master }) => master !== scope)
  return [
    ...own.map((each) => ({ id: each.id, label: nameInList(each) })),
    ...elsewhere.map(({ id, name, master }) => ({
      id,
      label: nameInList({ id, name }),
      note: master === undefined ? undefined : nameOfScope(master),
    })),
  ]
    .filter(({ id }) => !without.has(id))
    .toSorted((one, other) => byName(one.label, other.label))
}

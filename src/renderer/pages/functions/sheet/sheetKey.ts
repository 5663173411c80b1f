import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { type LensLook, lookOf, valueWord } from '../lenses/lensLook.ts'
import type { SheetReading } from '../poster/posterTypes.ts'

export interface SheetKeyValue {
  readonly id: string
  readonly label: string
  readonly count: number
  readonly look: LensLook
}

/** What the colours of a sheet mean, with how many functions have each; what needs somebody comes first. */
export function sheetKey(
  leaves: readonly string[],
  elements: readonly Element[],
  { lens, valueOf }: Pick<SheetReading, 'lens' | 'valueOf'>,
  t: Translate,
): readonly SheetKeyValue[] {
  if (!lens) return []
  const held = recordsById(elements)
  const counted = new Map<string, { readonly heat: number | undefined; readonly count: number }>()
  for (const id of leaves) {
    const element = held.get(id)
    const value = element && valueOf(element)
    if (!value) continue
    const count = 1 + (counted.get(value.value)?.count ?? 0)
    counted.set(value.value, { heat: value.heat, count })
  }
  const values = [...counted].map(([value, { heat, count }]) => ({
    id: value,
    label: valueWord(lens, value, t),
    count,
    look: lookOf(lens, { value, ...given({ heat }) }),
  }))
  return [...values.filter(({ look }) => look.flag), ...values.filter(({ look }) => !look.flag)]
}

import { useMemo } from 'react'

import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { AspectScale } from '#renderer/model/kinds/aspectScales.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { scopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { sheetDomains } from '../../answers/sheetDomains.ts'
import { sheetResponsible } from '../../answers/sheetResponsible.ts'
import { whoOf } from '../../answers/whoReading.ts'
import { leaving } from '../../lenses/leaving.ts'
import { isNamedLens, lensValue, type SheetLens } from '../../lenses/lensValue.ts'
import type { SheetReading } from '../../poster/posterTypes.ts'

const DEFAULT_LENS = 'coveredBy'
const NO_LENS = 'none'

/** Reads the functions of the open scope on a day, coloured by the lens asked for, and says who answers for them. */
export function useLens(records: StoredModel, { colour, day }: { colour: string | undefined; day: string }) {
  const scope = useScopeUp()
  const { moves, services, tree } = useParts()
  const { index } = tree
  const { s } = services
  const nameOfScope = useScopeNames()
  const { elements, aspectScales } = records
  const on = useMemo(() => scopeOnDay({ index, scope, model: records, day }), [index, scope, records, day])
  const responsible = useMemo(
    () => sheetResponsible({ index, scope, model: records, day, s, nameOfScope }),
    [index, scope, records, day, s, nameOfScope],
  )
  const domains = useMemo(() => sheetDomains(index, scope, nameOfScope), [index, scope, nameOfScope])
  // The organisation's own model may be ahead of the index.
  const scales = useMemo(
    () => (scope === ROOT_SCOPE ? (aspectScales ?? []) : index.operatingModel().aspectScales),
    [scope, aspectScales, index],
  )
  const retiring = useMemo(() => leaving(elements, index), [elements, index])
  const lens = lensAsked(colour, scales)
  const { go } = moves
  const reading = useMemo((): SheetReading => {
    const facts = { on, day, retiring, scales }
    const held = recordsById(elements)
    return {
      ...given({ lens }),
      day,
      on,
      valueOf: (element) => lens && lensValue(element, lens, facts),
      nameOf: (id) => held.get(id)?.name ?? index.lookup(id)?.name ?? responsible.name(id) ?? id,
      who: whoOf({ on, responsible, asked: lens === 'who', go }),
      ownerLabel(id) {
        const element = held.get(id)
        if (!element || !isStandIn(element)) return undefined
        return nameOfScope(index.lookup(id)?.master ?? element.ref ?? ROOT_SCOPE)
      },
      domains,
    }
  }, [on, day, elements, index, retiring, scales, lens, responsible, go, nameOfScope, domains])
  return { index, scope, nameOfScope, on, reading, retiring, responsible, domains, scales }
}

function lensAsked(colour: string | undefined, scales: readonly AspectScale[]): SheetLens | undefined {
  if (colour === NO_LENS) return undefined
  const known = colour !== undefined && lensesFor(scales).find((lens) => lens === colour)
  return known || DEFAULT_LENS
}

/** What a sheet can be coloured by, in the order in which that is offered. */
export function lensesFor(scales: readonly AspectScale[]): readonly SheetLens[] {
  const named = ['coveredBy', 'who', 'domains', 'lifecycle', 'retiring'] as const
  return [...named, ...scales.map(({ key }) => `aspect:${key}` as const)]
}

export function lensWord(lens: SheetLens, scales: readonly AspectScale[], t: Translate): string {
  if (isNamedLens(lens)) return t(LENS_WORDS[lens])
  return scales.find(({ key }) => lens === `aspect:${key}`)?.label ?? lens
}

const LENS_WORDS = {
  coveredBy: 'sheet.lens.coveredBy',
  who: 'sheet.lens.who',
  domains: 'sheet.lens.domains',
  lifecycle: 'sheet.lens.lifecycle',
  retiring: 'sheet.lens.retiring',
} as const

/** Whether the lens that is up is another than the sheet keeps. */
export function mayKeepLens(lens: SheetLens | undefined, kept: string | undefined): boolean {
  return lens !== undefined && lens !== (kept ?? DEFAULT_LENS)
}

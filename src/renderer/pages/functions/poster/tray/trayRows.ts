import { grouped } from '#renderer/model/lists/grouped.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { tilesOn } from '#renderer/model/sheets/poster/posterSizes.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { applicationChoices, type ChoiceWords } from '../../answers/applicationChoices.ts'
import type { SheetParts } from '../../sheet/sheetParts.ts'

/** So many units are offered that have nothing to do with the sheet yet. */
const OTHER_UNITS = 8

export interface TrayRow {
  /** Absent for a team that is only a name. */
  readonly id?: string
  readonly name: string
  /** The heading under which it stands, and what that means. */
  readonly group?: string
  readonly why?: string
  readonly detail?: string
  /** A team, but no unit of the organisation. */
  readonly typed?: true
  readonly note?: string
  readonly noteSays?: string
}

type Work = Pick<SheetParts, 'laidOut' | 'reading' | 'records' | 'responsible'>

/** The teams that may answer for something, those first that already do. Also how many units are left out. */
export function teamRows(
  { laidOut, reading, records, responsible }: Work,
  t: Translate,
  { typed = [], all = false }: { readonly typed?: readonly string[]; readonly all?: boolean } = {},
): { readonly rows: readonly TrayRow[]; readonly more: number } {
  const here = laidOut.actors
    .filter(({ group }) => group === 'used')
    .map(({ element, uses }): TrayRow => {
      const [first] = uses?.responsibleFor ?? []
      return {
        id: element.id,
        name: element.name,
        group: t('sheet.unitsHere'),
        why: t('sheet.poster.teamsHereWhy'),
        ...(first !== undefined && { detail: t('sheet.unitAnswersFor', { names: reading.nameOf(first) }) }),
      }
    })
  const listed = new Set(here.map(({ id }) => id))
  const others = responsible.choices.filter(({ id }) => !listed.has(id) && responsible.unit(id))
  const shown = all ? others : others.slice(0, OTHER_UNITS)
  const group = here.length > 0 ? t('sheet.unitsOther') : t('sheet.poster.teams')

  const busy = new Set(
    records.relations.flatMap(({ type, sourceId }) => (type === 'assigned' ? [sourceId] : [])),
  )
  const people = records.elements.filter(
    (element) => element.kind === 'actor' && !isUnit(element) && busy.has(element.id),
  )
  const names = new Set(people.map(({ name }) => name))
  const asTyped = {
    typed: true,
    group: t('sheet.poster.notAUnit'),
    why: t('sheet.poster.teamsTypedWhy'),
  } as const
  return {
    rows: [
      ...here,
      ...shown.map(({ id, label }) => ({ id, name: label, group })),
      ...people.map(({ id, name }) => ({ id, name, ...asTyped })),
      ...typed.filter((name) => !names.has(name)).map((name) => ({ name, ...asTyped })),
    ],
    more: others.length - shown.length,
  }
}

type Covered = ChoiceWords & Pick<SheetParts, 'laidOut' | 'on' | 'retiring'>

/** Every application of the organisation, with how many capabilities of the sheet it covers. */
export function applicationRows(
  { laidOut, on, retiring, ...words }: Covered,
  t: Translate,
): readonly TrayRow[] {
  const covered = tilesByApplication({ laidOut, on })
  return applicationChoices(on, words, new Set()).map(({ id, label }) => {
    const count = covered.get(id)?.length ?? 0
    return {
      id,
      name: label,
      note: retiring(id) ? `${t('lifecycle.retiring')} · ${count}` : String(count),
      noteSays: t('sheet.poster.appCoversCount', { count }),
    }
  })
}

/** The tiles of a sheet on which each application covers something. */
export function tilesByApplication({
  laidOut: { areas },
  on,
}: Pick<Covered, 'laidOut' | 'on'>): ReadonlyMap<string, readonly string[]> {
  return grouped(tilesOn(areas), (tile) => on.coverage(tile).supportedBy)
}

/** The scopes below, to which functions may be handed. */
export function domainRows(domains: SheetParts['domains']): readonly TrayRow[] {
  return domains.choices({}).map(({ id, label }) => ({ id, name: label }))
}

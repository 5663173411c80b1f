import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { SheetParts } from '../../sheet/sheetParts.ts'
import type { PickKind } from '../posterTypes.ts'
import type { TrayRow } from './trayRows.ts'

export type TrayKind = PickKind | 'domain'

type Work = Pick<SheetParts, 'on' | 'ownerOf' | 'poster' | 'reading' | 'records'>

/** Those of which a row of this kind says something: functions, and for a team the steps of a journey too. */
export function fitting(
  { records }: Pick<Work, 'records'>,
  kind: TrayKind,
  ids: Iterable<string>,
): readonly string[] {
  const held = recordsById(records.elements)
  return [...ids].filter((id) => {
    const is = held.get(id)?.kind
    return is === 'function' || (is === 'step' && kind === 'team')
  })
}

/** Has a team answer for functions, an application cover them, or hands them to a domain. Answers what came of it. */
export function applyTray(
  { on, ownerOf, poster, reading, records }: Work,
  kind: TrayKind,
  { id, name }: Pick<TrayRow, 'id' | 'name'>,
  ids: readonly string[],
  t: Translate,
): string | undefined {
  const { day } = reading
  const said = (isDone: boolean, count: number) =>
    isDone ? t('sheet.poster.labelled', { name, count }) : undefined
  if (kind === 'team') {
    return said(poster.team(ids, id === undefined ? { name } : { id }, day) !== undefined, ids.length)
  }
  if (id === undefined) return undefined
  if (kind === 'application') {
    const fresh = ids.filter((each) => !on.ownCoverage(each).supportedBy.includes(id))
    if (fresh.length === 0) return t('sheet.poster.appAlready', { name })
    return said(poster.cover(fresh, id, day), fresh.length)
  }
  const held = recordsById(records.elements)
  const own = ids.filter((each) => !isStandIn(held.get(each)!))
  if (own.length === 0) return t('standIn.definedIn', { scope: ownerOf(ids[0]!)?.label ?? '' })
  return said(poster.hand(own, id), own.length)
}

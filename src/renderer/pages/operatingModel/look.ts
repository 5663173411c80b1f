import { useCallback, useMemo } from 'react'

import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import type { Place } from '#shared/places/place.ts'

import { groupOf } from './edits/fieldEdits.ts'
import { itemOf, type OperatingItem, type OperatingModel } from './operatingModel.ts'

export const TABS = ['structure', 'roles', 'responsibilities', 'exceptions', 'libraries'] as const

export type OperatingTab = (typeof TABS)[number]

/** What the page looks at within its tab. */
export interface OperatingLook {
  /** A group of responsibilities; the empty text is those without one. */
  readonly part?: string | undefined
  readonly whole?: boolean | undefined
  readonly row?: string | undefined
  readonly unit?: string | undefined
  /** What is open on a tab whose rows are no records of the model; an address may name a record by it too. */
  readonly select?: string | undefined
  /** Only the rows that need exactly one accountable role. */
  readonly needs?: boolean | undefined
}

const WHOLE = '*'

export function readLook(words = ''): OperatingLook {
  const asked = new URLSearchParams(words)
  const part = asked.get('part')
  const text = (key: 'row' | 'select' | 'unit') => {
    const value = asked.get(key)
    return value ? { [key]: value } : {}
  }
  return {
    ...(part === WHOLE ? { whole: true } : part !== null && { part }),
    ...text('row'),
    ...text('unit'),
    ...text('select'),
    ...(asked.get('needs') && { needs: true }),
  }
}

export function writeLook({ part, whole, row, unit, select, needs }: OperatingLook): string | undefined {
  const words = new URLSearchParams()
  if (whole) words.set('part', WHOLE)
  else if (part !== undefined) words.set('part', part)
  if (row) words.set('row', row)
  if (unit) words.set('unit', unit)
  if (select) words.set('select', select)
  if (needs) words.set('needs', '1')
  return words.toString() || undefined
}

/** Where no group is chosen, that of the responsibility which is read is looked at. */
export function lookAround(look: OperatingLook, picked: OperatingItem | undefined): OperatingLook {
  const isChosen = look.whole || look.unit !== undefined || look.part !== undefined
  return isChosen || picked?.kind !== 'responsibility' ? look : { ...look, part: groupOf(picked.item) }
}

/** A link to a responsibility leaves the group that is looked at for that in which it stands. */
export function lookOnto(look: OperatingLook, item: OperatingItem): OperatingLook {
  const leaves = look.part !== undefined && item.kind === 'responsibility'
  return leaves ? { ...look, part: groupOf(item.item) } : look
}

export function useLook(): readonly [look: OperatingLook, set: (look: OperatingLook) => void] {
  const { look } = usePlace()
  const choose = useChoose()
  const read = useMemo(() => readLook(look), [look])
  const set = useCallback((next: OperatingLook) => choose({ look: writeLook(next) }), [choose])
  return [read, set]
}

const TAB_OF = {
  unitType: 'structure',
  role: 'roles',
  responsibility: 'responsibilities',
} as const satisfies Readonly<Record<OperatingItem['kind'], OperatingTab>>

/** Whether a tab reads a record of that kind beside what it shows. */
function readsBeside(tab: OperatingTab, { kind }: OperatingItem): boolean {
  return tab === 'responsibilities' || (tab === 'structure' && kind !== 'responsibility')
}

/** The tab on which a record is read: the one that is up, where that can show it. */
export function tabFor(up: OperatingTab, item: OperatingItem): OperatingTab {
  return readsBeside(up, item) ? up : TAB_OF[item.kind]
}

/** What a place shows: a record that is asked for without a tab, or on one without room for it, opens on its own. */
export function shownAt(
  { tab: asked, id, look }: Pick<Place, 'id' | 'look' | 'tab'>,
  model: OperatingModel,
): { readonly tab: OperatingTab; readonly picked: OperatingItem | undefined } {
  const tab = TABS.find((each) => each === asked)
  const picked = itemOf(model, id ?? readLook(look).select)
  if (!picked) return { tab: tab ?? 'structure', picked }
  return { tab: tab ? tabFor(tab, picked) : TAB_OF[picked.kind], picked }
}

import type { ReactNode } from 'react'

import { inSentence } from '#shared/words/labelForms.ts'
import type { Language } from '#shared/words/languages.ts'

/** What an empty value reads where every row is shown. */
export const DASH = '—'

const MOST_WORDS = 3
const MOST_LETTERS = 28

/** A panel beside a board leaves empty rows out; a record's own page shows them all. */
export type Surface = 'panel' | 'record'

export interface InspectorRow {
  /** Tells the row from the others of its list. */
  readonly key: string
  readonly label: string
  readonly rule: 'always' | 'filled'
  readonly filled: boolean
  /** Nobody can fill it here, so that it isn't offered either. */
  readonly isFixed?: boolean | undefined
  /** Draws the row; one that has just been added opens its editor. */
  readonly node: (opening: boolean) => ReactNode
}

export function always(key: string, label: string, node: InspectorRow['node']): InspectorRow {
  return { key, label, rule: 'always', filled: true, node }
}

export function whenFilled(
  key: string,
  label: string,
  filled: boolean,
  node: InspectorRow['node'],
): InspectorRow {
  return { key, label, rule: 'filled', filled, node }
}

/** A list without what did not apply. */
export function present<Row>(rows: readonly (Row | undefined)[]): Row[] {
  return rows.filter((row) => row !== undefined)
}

/** The words of an empty value. */
export function empty({ surface }: { readonly surface: Surface }): string | undefined {
  return surface === 'record' ? DASH : undefined
}

export function rowsShown(
  rows: readonly InspectorRow[],
  surface: Surface,
  added: ReadonlySet<string>,
): { readonly shown: readonly InspectorRow[]; readonly held: readonly InspectorRow[] } {
  const isShown = ({ key, filled }: InspectorRow) => surface === 'record' || filled || added.has(key)
  return { shown: rows.filter(isShown), held: rows.filter((row) => !isShown(row) && !row.isFixed) }
}

/** The words of the button that offers rows held back: the first few of them by name. */
export function addLabel(held: readonly Pick<InspectorRow, 'label'>[], language: Language): string {
  let words = ''
  let taken = 0
  for (const { label } of held.slice(0, MOST_WORDS)) {
    const next = taken === 0 ? label : `${words}, ${inSentence(label, language)}`
    if (taken > 0 && next.length > MOST_LETTERS) break
    words = next
    taken += 1
  }
  return taken < held.length ? `${words}…` : words
}

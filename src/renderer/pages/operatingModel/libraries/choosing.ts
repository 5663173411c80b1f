import { createContext, use } from 'react'

import type { Library } from './builtIn/library.ts'
import type { Coming, ComingEdits, ComingRow } from './comingIn.ts'

/** What a person chooses from one library, and what follows from that. */
export interface Choosing {
  readonly library: Library
  readonly ticked: readonly string[]
  tick(entry: string, isOn: boolean): void
  readonly edits: ComingEdits
  edit(edits: Partial<ComingEdits>): void
  readonly coming: Coming
}

export const ChoosingContext = createContext<Choosing | undefined>(undefined)

export function useChoosing(): Choosing {
  const choosing = use(ChoosingContext)
  if (!choosing) throw new Error('nothing is being chosen from a library around this part of the screen')
  return choosing
}

export const rowOf = ({ rows }: Coming, entry: string): ComingRow | undefined =>
  rows.find((row) => row.entry === entry)

/** The library's names of the entries that need this one. */
export function broughtBy({ rows }: Coming, { by }: ComingRow): string {
  return by.map((entry) => rows.find((row) => row.entry === entry)?.term ?? entry).join(', ')
}

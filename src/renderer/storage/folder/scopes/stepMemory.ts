import type { FolderSteps, LocalStore } from '../opening/folderOpening.ts'
import { storeInMemory } from '../opening/localStore.ts'

const REMEMBERED_MS = 172_800_000

/** Where a step went. While `expected` stands, its write has begun, and landed only if the scope reads so. */
export interface StepPlace {
  readonly scope: string
  readonly expected?: string
}

interface Row extends StepPlace {
  readonly at: number
}

/** Knows for two days where each step landed, so that one sent again after a stop is neither lost nor applied twice. */
export class StepMemory {
  readonly #store: LocalStore<FolderSteps>
  readonly #now: () => number
  #rows: Promise<Map<string, Row>> | undefined

  constructor(store: LocalStore<FolderSteps> = storeInMemory(), now = () => Date.now()) {
    this.#store = store
    this.#now = now
  }

  async where(stepId: string): Promise<StepPlace | undefined> {
    const row = (await this.#read()).get(stepId)
    return row && this.#isKnown(row) ? row : undefined
  }

  /** To be called before the write, so that a stop in between can be told from one that never began. */
  async pend(steps: readonly (StepPlace & { readonly stepId: string })[]): Promise<void> {
    await this.#set(steps)
  }

  async remember(steps: readonly { readonly stepId: string; readonly scope: string }[]): Promise<void> {
    await this.#set(steps.map(({ stepId, scope }) => ({ stepId, scope })))
  }

  /** The scope was read as these steps were to leave it: they landed. */
  async promote(scope: string, stored: string | undefined): Promise<void> {
    const rows = await this.#read()
    const landed = [...rows].filter(
      ([, row]) => stored !== undefined && row.scope === scope && row.expected === stored,
    )
    for (const [stepId, { at }] of landed) rows.set(stepId, { scope, at })
    if (landed.length > 0) await this.#keep(rows)
  }

  async #set(steps: readonly (StepPlace & { readonly stepId: string })[]) {
    if (steps.length === 0) return
    const rows = await this.#read()
    const at = this.#now()
    for (const { stepId, ...place } of steps) rows.set(stepId, { ...place, at })
    await this.#keep(rows)
  }

  #read() {
    this.#rows ??= this.#store.read().then(
      (kept) => new Map(Object.entries(kept ?? {}).map(([stepId, row]) => [stepId, rowFrom(row)])),
      (cause: unknown) => {
        this.#rows = undefined
        throw cause
      },
    )
    return this.#rows
  }

  async #keep(rows: Map<string, Row>) {
    for (const [stepId, row] of rows) if (!this.#isKnown(row)) rows.delete(stepId)
    await this.#store.write(
      Object.fromEntries(
        Array.from(rows, ([stepId, { scope, at, expected }]) => [
          stepId,
          expected === undefined ? ([scope, at] as const) : ([scope, at, expected] as const),
        ]),
      ),
    )
  }

  #isKnown({ at }: Row) {
    return this.#now() - at < REMEMBERED_MS
  }
}

const rowFrom = ([scope, at, expected]: FolderSteps[string]): Row => ({
  scope,
  at,
  ...(expected !== undefined && { expected }),
})

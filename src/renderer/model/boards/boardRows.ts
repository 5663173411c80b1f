import {
  type Answer,
  type Command,
  type Context,
  gone,
  NOTHING,
  ok,
  transaction,
} from '../commands/command.ts'
import type { Diagram } from '../kinds/workingBoard.ts'
import type { Model } from '../kinds/workingModel.ts'
import { type Rows, unindex } from '../lists/indexed.ts'
import { same } from '../lists/sameData.ts'
import { setDiagram } from './changedBoard.ts'

/** Changes one board; nothing to do is answered by nothing. */
export function changeBoard(
  model: Model,
  diagramId: string,
  { meta }: Context,
  change: (board: Diagram) => { readonly board: Diagram; readonly inverse: Command } | undefined,
): Answer {
  const held = model.diagrams.get(diagramId)
  if (!held) return gone
  const changed = change(held)
  return changed ? ok(setDiagram(model, diagramId, changed.board), changed.inverse, meta) : ok(model, NOTHING)
}

/** Rows as they stood, with their places in the order. */
export interface Stood<R> {
  readonly rows: readonly R[]
  readonly at: readonly number[]
}

export interface LaidRows<R> extends Rows<R> {
  /** The ids that were new. */
  readonly fresh: readonly string[]
  readonly replaced: Stood<R>
}

interface LayRules<R> {
  idOf(row: R): string
  /** A row that does not apply is passed over. */
  applies(row: R): boolean
  /** The places of new rows in the order, by their index; without one a row goes last. */
  readonly at?: unknown
}

/**
 * Sets rows in a part of a board; nothing when all of them stand there already. Of two rows with one id the
 * last wins, and what stood before the command is remembered once.
 */
export function layRows<R>(
  { by, order }: Rows<R>,
  rows: readonly R[],
  { idOf, applies, at }: LayRules<R>,
): LaidRows<R> | undefined {
  const places: readonly (number | undefined)[] = Array.isArray(at) ? at : []
  const said = new Map<string, { row: R; place: number | undefined }>()
  for (const [index, row] of rows.entries()) {
    const id = idOf(row)
    said.set(id, { row, place: said.get(id)?.place ?? places[index] })
  }
  const changes = [...said].filter(([id, { row }]) => applies(row) && !same(by.get(id), row))
  if (changes.length === 0) return undefined

  const ids = changes.map(([id]) => id)
  const fresh = ids.filter((id) => !by.has(id))
  const nextOrder = [...order]
  for (const [id, { place = nextOrder.length }] of changes) if (!by.has(id)) nextOrder.splice(place, 0, id)
  const next = new Map(by)
  for (const [id, { row }] of changes) next.set(id, row)
  return {
    by: next,
    order: fresh.length > 0 ? nextOrder : order,
    fresh,
    replaced: stood(
      { by, order },
      ids.filter((id) => by.has(id)),
    ),
  }
}

/** Takes rows out of a part of a board; nothing when it holds none of them. */
export function takeRows<R>(
  { by, order }: Rows<R>,
  ids: readonly string[],
): (Rows<R> & { readonly taken: Stood<R> }) | undefined {
  const leaving = new Set(ids)
  const held = order.filter((id) => leaving.has(id) && by.has(id))
  if (held.length === 0) return undefined
  const next = new Map(by)
  for (const id of leaving) next.delete(id)
  return {
    by: next,
    order: order.filter((id) => !leaving.has(id)),
    taken: stood({ by, order }, held),
  }
}

function stood<R>({ by, order }: Rows<R>, ids: readonly string[]): Stood<R> {
  return { rows: unindex(by, ids), at: ids.map((id) => order.indexOf(id)) }
}

/** Undoes `layRows`: takes out what was new, then puts back what was replaced. */
export function layInverse<R>(
  { fresh, replaced }: LaidRows<R>,
  say: {
    readonly remove: (ids: readonly string[]) => Command
    readonly set: (stood: Stood<R>) => Command
  },
): Command {
  return transaction([
    ...(fresh.length > 0 ? [say.remove(fresh)] : []),
    ...(replaced.rows.length > 0 ? [say.set(replaced)] : []),
  ])
}

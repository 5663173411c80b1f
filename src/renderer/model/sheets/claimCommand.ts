import { given } from '#shared/given.ts'
import { byName } from '#shared/order.ts'

import { type Command, type StepFields, oneCommand } from '../commands/command.ts'
import { isStandIn, standInOf } from '../elements/standIns.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import { isAbove } from '../kinds/scopePaths.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { IndexEntry } from '../treeIndex/indexEntry.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { nextOrder } from './siblingMoves.ts'

interface Open {
  readonly index: TreeIndex
  readonly scope: string
  readonly model: StoredModel
}

interface Claim extends Open {
  readonly functionId: string
  /** Draws the function as an area, when it comes to stand at the top here. */
  readonly sheetId?: string | undefined
  readonly origin?: StepFields['origin']
}

export type ClaimPlan =
  | {
      readonly command: Command
      /** The function here under which it comes to lie. */
      readonly parentId?: string
      readonly drawnOn?: string
      /** The functions here that come to lie under it. */
      readonly adopted?: readonly string[]
    }
  | { readonly already: true }
  | {
      readonly refused: 'claim.definedHere' | 'claim.notAbove' | 'claim.notAFunction' | 'claim.unknown'
      /** In English, for agents. */
      readonly detail?: string
    }

/** Takes up a function of a scope above: as a copy in its place here, with those that belong under it. */
export function claimCommand({ index, scope, model, functionId, sheetId, origin }: Claim): ClaimPlan {
  const entry = index.lookup(functionId)
  if (!entry) return { refused: 'claim.unknown' }
  const { id, kind, master } = entry
  if (kind !== 'function') return { refused: 'claim.notAFunction', detail: `${id} is a ${kind}` }
  const held = model.elements.find((element) => element.id === id)
  if (held && isStandIn(held)) return { already: true }
  if (held || master === scope) return { refused: 'claim.definedHere', detail: id }
  if (master === undefined) return { refused: 'claim.notAbove', detail: `${id}: no scope defines it` }
  if (!isAbove(master, scope)) return { refused: 'claim.notAbove', detail: `${id} is defined in "${master}"` }

  const functions = model.elements.filter((element) => element.kind === 'function')
  const parentId = functions.find((element) => element.id === entry.parentId)?.id
  const order = nextOrder(model.elements, 'function', parentId)
  const element = { ...standInOf(entry, master), ...given({ parentId, order }) }
  const adopted = functions
    .filter((each) => isStandIn(each) && !each.parentId && index.lookup(each.id)?.parentId === id)
    .map((each) => each.id)
  const drawnOn = parentId === undefined ? sheetId : undefined
  const commands = [
    { type: 'element.create', element },
    ...adopted.map((each) => ({ type: 'element.update', id: each, patch: { parentId: id } })),
    ...model.diagrams.flatMap((sheet) => areasAfter(sheet, adopted, sheet.id === drawnOn ? [id] : [])),
  ]
  return {
    command: oneCommand(commands, given({ origin })),
    ...given({ parentId, drawnOn }),
    ...(adopted.length > 0 && { adopted }),
  }
}

/** An adopted function is drawn inside its new parent, and no more as an area. */
function areasAfter(
  { id, kind, areas }: StoredDiagram,
  adopted: readonly string[],
  added: readonly string[],
): readonly Command[] {
  // A sheet without a list of its own draws whatever stands at the top.
  if (kind !== 'sheet' || !areas) return []
  const kept = areas.filter((area) => !adopted.includes(area) && !added.includes(area))
  if (kept.length === areas.length && added.length === 0) return []
  return [{ type: 'diagram.update', id, patch: { areas: [...kept, ...added] } }]
}

export interface Claimable {
  readonly entry: IndexEntry & { readonly master: string }
  /** The names of the functions above it, from the top. */
  readonly within: readonly string[]
}

/** The functions of the scopes above that this one has not taken up: those of the highest scope first, by name. */
export function claimable({ index, scope, model }: Open): readonly Claimable[] {
  const held = new Set(model.elements.map(({ id }) => id))
  return index
    .entries()
    .flatMap((entry) => {
      const { id, kind, master } = entry
      const isOffered = kind === 'function' && master !== undefined && isAbove(master, scope) && !held.has(id)
      return isOffered ? [{ entry: { ...entry, master }, within: namesAbove(index, entry) }] : []
    })
    .toSorted(
      ({ entry: one }, { entry: other }) =>
        one.master.length - other.master.length ||
        byName(one.master, other.master) ||
        byName(one.name, other.name),
    )
}

function namesAbove(index: TreeIndex, { id, parentId }: IndexEntry): readonly string[] {
  const met = new Set([id])
  const names: string[] = []
  let above = index.lookup(parentId ?? '')
  while (above && !met.has(above.id)) {
    met.add(above.id)
    names.unshift(above.name)
    above = index.lookup(above.parentId ?? '')
  }
  return names
}

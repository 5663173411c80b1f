import { type Command, transaction } from '../commands/command.ts'
import { replacement } from '../commands/recordChanges.ts'
import { isStandIn, OWNER_DETAIL } from '../elements/standIns.ts'
import type { Assignment } from '../kinds/assignment.ts'
import type { Element } from '../kinds/element.ts'
import { isAbove, isScopeBelow } from '../kinds/scopePaths.ts'
import { assignmentsOf, type Model, storedForm, type StoredModel } from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'
import { scopesServed } from '../organisation/servedScopes.ts'
import { isUnit } from '../organisation/units.ts'
import { travelling } from '../scopes/travelling.ts'
import type { ModelAt } from './readScopes.ts'
import { saidAlong } from './saidAlong.ts'

export type Gesture = 'demote' | 'link' | 'promote' | 'transfer'

export interface GestureRequest {
  readonly gesture: Gesture
  /** An element of the open scope. */
  readonly id: string
  /** The open scope. */
  readonly scope: string
  /** Where its definition goes. A link may leave it open. */
  readonly to?: string
  /** For a transfer: a stand-in stays unless this says no. */
  readonly keepStandIn?: boolean
}

/** How an element's definition changes its scope. The writes land first, the command in the open scope after them. */
export interface GesturePlan {
  readonly gesture: Gesture
  readonly writes: readonly TravellingWrite[]
  readonly command: Command
  /** It writes two scopes, so that undo in one of them cannot take it back. */
  readonly barrier: boolean
  readonly name: string
  readonly owner: string
}

export interface TravellingWrite {
  readonly path: string
  readonly element: Element
  readonly assignments?: readonly Assignment[]
  /** The scope that it leaves altogether, from where all that was said about it goes along. */
  readonly left?: { readonly path: string; readonly model: StoredModel }
}

export interface GestureRefusal {
  readonly refused: `gesture.${string}`
  readonly scope?: string
}

export interface GestureInput {
  readonly request: GestureRequest
  readonly model: Model
  readonly index: { lookup(id: string): IndexedDefinition | undefined }
  readonly models: readonly ModelAt[]
}

/** Who defines an element, as the index of all scopes says. */
interface IndexedDefinition {
  readonly name: string
  readonly master?: string | undefined
  readonly conflict?: readonly string[] | undefined
  readonly declarations: readonly string[]
}

export function planGesture(input: GestureInput): GesturePlan | GestureRefusal {
  const { request, model, index, models } = input
  const { gesture, id, scope, to, keepStandIn = true } = request
  const element = model.elements.get(id)
  if (!element) return { refused: 'gesture.unknownId' }
  if (isStandIn(element)) return { refused: 'gesture.notADefinition' }
  if (gesture === 'link') return planLink(request, element, index, models)

  const master = index.lookup(id)?.master
  if (master !== undefined && master !== scope) return { refused: 'gesture.notAMaster', scope: master }
  const there = models.find(({ path }) => path === to)
  if (to === undefined || to === scope || !there) {
    return { refused: 'gesture.noSuchScope', ...(to !== undefined && { scope: to }) }
  }
  if (gesture === 'promote' && !isAbove(to, scope)) return { refused: 'gesture.notAnAncestor', scope: to }
  if (gesture === 'demote' && !isScopeBelow(to, scope))
    return { refused: 'gesture.notADescendant', scope: to }

  const { elements } = there.model
  const theirs = elements.find((each) => each.id === id)
  if (theirs && !isStandIn(theirs) && saysDetail(theirs)) {
    return { refused: 'gesture.wouldConflict', scope: to }
  }
  const staysAsStandIn = gesture !== 'transfer' || keepStandIn
  const hasChildren = [...model.elements.values()].some(({ parentId }) => parentId === id)
  if (!staysAsStandIn && hasChildren) return { refused: 'gesture.hasChildren', scope: to }

  const assignments = [...assignmentsOf(model).values()].filter(({ unitId }) => unitId === id)
  const { name } = element
  return {
    gesture,
    writes: [
      {
        path: to,
        element: travelling(staysAsStandIn ? stillServing(element, scope) : element, elements),
        ...(assignments.length > 0 && { assignments }),
        ...(!staysAsStandIn && { left: { path: scope, model: storedForm(model) } }),
      },
    ],
    command: staysAsStandIn
      ? leaving({ type: 'element.link', id, name, ref: to }, assignments)
      : { type: 'element.delete', id },
    barrier: true,
    name,
    owner: to,
  }
}

/** A unit that does not say what it serves is there for the scope that keeps it, and stays so while others keep it. */
function stillServing(element: Element, scope: string): Element {
  const served = isUnit(element) && !element.scopes ? scopesServed(element, () => scope) : []
  return served.length > 0 ? { ...element, scopes: served } : element
}

/** Makes a definition the stand-in of one that another scope has. */
function planLink(
  { id, scope, to }: GestureRequest,
  { name }: Element,
  index: GestureInput['index'],
  models: readonly ModelAt[],
): GesturePlan | GestureRefusal {
  const entry = index.lookup(id)
  const masters = entry?.conflict ?? (entry?.master === undefined ? [] : [entry.master])
  const candidates = [...masters, ...(entry?.declarations ?? [])].filter((path) => path !== scope)
  const owner = to ?? candidates[0]
  if (owner === undefined) return { refused: 'gesture.noMaster' }
  if (!candidates.includes(owner)) return { refused: 'gesture.noMaster', scope: owner }

  const theirs = models.find(({ path }) => path === owner)?.model.elements.find((each) => each.id === id)
  const command = { type: 'element.link', id, name: theirs?.name ?? entry?.name ?? name, ref: owner }
  return { gesture: 'link', writes: [], command, barrier: false, name, owner }
}

/** A stand-in has no assignments; a deletion takes them along by itself. */
function leaving(link: Command, assignments: readonly Assignment[]): Command {
  if (assignments.length === 0) return link
  return transaction([...assignments.map(({ id }) => ({ type: 'assignment.remove', id })), link])
}

const NEUTRAL: Partial<Element> = { lifecycle: 'live', isManaged: false, aspects: {} }

/** Whether a definition says more than that there is such an element. */
function saysDetail(element: Partial<Element>): boolean {
  return OWNER_DETAIL.some((field) => element[field] !== undefined && !same(element[field], NEUTRAL[field]))
}

/** Lands what travels, over the target as it stands now: a plan is made from an index that holds no descriptions. */
export function writeCommand(
  model: StoredModel,
  { path, element, assignments = [], left }: TravellingWrite,
): Command {
  const { elements, assignments: held = [] } = model
  return transaction([
    definitionCommand({ elements }, travelling(element, elements)),
    ...assignments.map((assignment) => assignmentCommand(held, assignment)),
    ...(left ? saidAlong(element.id, left, { path, model }) : []),
  ])
}

/** Makes the element of the model exactly the given one. */
export function definitionCommand({ elements }: Pick<StoredModel, 'elements'>, element: Element): Command {
  const held = elements.find(({ id }) => id === element.id)
  if (!held) return { type: 'element.create', element }
  return { type: 'element.update', id: element.id, patch: replacement(held, element) }
}

function assignmentCommand(assignments: readonly Assignment[], assignment: Assignment): Command {
  const held = assignments.find(({ id }) => id === assignment.id)
  if (!held) return { type: 'assignment.add', assignment }
  return { type: 'assignment.update', id: assignment.id, patch: replacement(held, assignment) }
}

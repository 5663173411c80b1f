import { type Command, transaction } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { isAbout } from '../comments/commentable.ts'
import { imagesUsedIn } from '../documents/imagesUsedIn.ts'
import { isStandIn } from '../elements/standIns.ts'
import { evaluationId } from '../evaluations/evaluationId.ts'
import type { Element } from '../kinds/element.ts'
import type { BlockReference, Evaluation } from '../kinds/evaluation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import { imageNameKey } from '../pictures/pictureNames.ts'
import { isAboutRecord } from '../principles/citable.ts'
import { placeAmong } from '../scopes/travelling.ts'
import { saidAlong } from './saidAlong.ts'
import { definitionCommand } from './scopeGestures.ts'

export interface BlockMove {
  /** The id of the block. */
  readonly block: string
  readonly from: string
  readonly to: string
}

/** A scope as it was read for the move. */
export interface ScopeMoved {
  readonly path: string
  readonly model: StoredModel
  readonly images: readonly ImageEntry[]
}

export type BlockMoveRefusal =
  | 'sameScope'
  | 'unknownScope'
  | 'unknownBlock'
  | 'taken'
  | 'pictureTaken'
  | 'comparedTwice'

/** Why a building block stays where it is. */
export interface BlockMoveRefused {
  readonly refused: BlockMoveRefusal
  readonly scope: string
  readonly picture?: string
}

export interface BlockMovePlan {
  readonly name: string
  /** One command for each scope. */
  readonly writes: readonly { readonly path: string; readonly command: Command }[]
  /** Those that its document shows and the target has not. */
  readonly pictures: readonly ImageEntry[]
}

/**
 * How a building block moves to another scope with its comparisons, citations, comments and pictures. The scopes are
 * the two and all that compare the block.
 */
export function planBlockMove(
  move: BlockMove,
  scopes: readonly ScopeMoved[],
): BlockMovePlan | BlockMoveRefused {
  const { from, to } = move
  const scopeAt = (path: string) => scopes.find((scope) => scope.path === path)
  const left = scopeAt(from)
  const reached = scopeAt(to)
  if (from === to) return { refused: 'sameScope', scope: to }
  if (!left || !reached) return { refused: 'unknownScope', scope: left ? to : from }

  const block = left.model.elements.find(({ id }) => id === move.block)
  if (block?.kind !== 'buildingBlock' || isStandIn(block)) return { refused: 'unknownBlock', scope: from }
  const there = reached.model.elements.find(({ id }) => id === block.id)
  if (there && !isStandIn(there)) return { refused: 'taken', scope: to }

  const pictures = picturesOf(block, left.images, reached.images)
  if ('taken' in pictures) return { refused: 'pictureTaken', scope: to, picture: pictures.taken }

  const compared = new Map<string, readonly Command[]>()
  for (const { path, model } of scopes) {
    const commands = comparedAnew(model, { scope: from, id: block.id }, { scope: to, id: block.id })
    if (!commands) return { refused: 'comparedTwice', scope: path }
    if (commands.length > 0) compared.set(path, commands)
  }
  const comparedAt = (path: string) => compared.get(path) ?? []
  const others = scopes.filter(({ path }) => path !== from && path !== to && compared.has(path))
  return {
    name: block.name,
    pictures: pictures.carried,
    writes: [
      { path: to, command: transaction([...arriving(block, left, reached), ...comparedAt(to)]) },
      ...others.map(({ path }) => ({ path, command: transaction(comparedAt(path)) })),
      { path: from, command: transaction([...comparedAt(from), ...leaving(block, left.model, to)]) },
    ],
  }
}

function picturesOf(
  { description }: Element,
  from: readonly ImageEntry[],
  to: readonly ImageEntry[],
): { readonly carried: readonly ImageEntry[] } | { readonly taken: string } {
  const shown = imagesUsedIn(description)
  const pairs = from
    .filter(({ name }) => shown.has(imageNameKey(name)))
    .map((picture) => ({
      picture,
      there: to.find(({ name }) => imageNameKey(name) === imageNameKey(picture.name)),
    }))
  const clash = pairs.find(
    ({ picture, there }) =>
      there && (there.name !== picture.name || there.contentAddress !== picture.contentAddress),
  )
  if (clash) return { taken: clash.picture.name }
  return { carried: pairs.flatMap(({ picture, there }) => (there ? [] : [picture])) }
}

const isOf = ({ block }: Evaluation, { scope, id }: BlockReference) =>
  block.scope === scope && block.id === id

/** Keeps the comparisons of the block, and what decisions chose by them; nothing where one stands in the way. */
function comparedAnew(
  { evaluations = [], decisions = [] }: StoredModel,
  before: BlockReference,
  block: BlockReference,
): readonly Command[] | undefined {
  const id = evaluationId(block)
  const held = evaluations.flatMap((evaluation, at) => (isOf(evaluation, before) ? [{ evaluation, at }] : []))
  if (held.length > 0 && evaluations.some((evaluation) => evaluation.id === id)) return undefined

  return held.flatMap(({ evaluation, at }) => [
    plainCommands('evaluations').remove(evaluation.id),
    { ...plainCommands('evaluations').add({ ...evaluation, id, block }), at },
    ...decisions.flatMap(({ id: decision, chooses }) =>
      chooses?.evaluation === evaluation.id
        ? [plainCommands('decisions').update(decision, { chooses: { ...chooses, evaluation: id } })]
        : [],
    ),
  ])
}

const arriving = (block: Element, left: ScopeMoved, reached: ScopeMoved): readonly Command[] => [
  definitionCommand(reached.model, definedIn(reached.model, block)),
  ...saidAlong(block.id, left, reached),
]

/** The block as the scope defines it that it reaches: in the place that its stand-in has there. */
function definedIn({ elements }: StoredModel, block: Element): Element {
  const { ref: _ref, parentId: _parent, order: _order, lane: _lane, ...definition } = block
  return { ...definition, ...placeAmong(elements, elements.find(({ id }) => id === block.id) ?? block) }
}

const OWN_LISTS = ['description', 'capabilities', 'contexts', 'sbbs'] as const

/** Where something still names the block a stand-in stays in its place. */
function leaving(block: Element, model: StoredModel, to: string): readonly Command[] {
  const { id, name } = block
  const about = { kind: 'element', id } as const
  const said = OWN_LISTS.filter((field) => block[field] !== undefined)
  const patch = Object.fromEntries(said.map((field) => [field, undefined]))
  return [
    ...(model.citations ?? [])
      .filter((citation) => isAboutRecord(citation, about))
      .map((citation) => plainCommands('citations').remove(citation.id)),
    ...(model.comments ?? [])
      .filter((comment) => isAbout(comment, about))
      // The answers first.
      .toSorted((one, other) => Number(other.replyTo !== undefined) - Number(one.replyTo !== undefined))
      .map((comment) => ({ type: 'comment.take', id: comment.id })),
    ...(isStillNamed(block, model)
      ? [
          ...(said.length > 0 ? [{ type: 'element.update', id, patch }] : []),
          { type: 'element.link', id, name, ref: to },
        ]
      : [{ type: 'element.delete', id }]),
  ]
}

/** Whether anything that stays in the scope names the block. */
function isStillNamed({ id }: Element, model: StoredModel): boolean {
  const about = { kind: 'element', id } as const
  const staying = {
    ...model,
    elements: model.elements.filter((element) => element.id !== id),
    citations: model.citations?.filter((citation) => !isAboutRecord(citation, about)),
    comments: model.comments?.filter((comment) => !isAbout(comment, about)),
    evaluations: model.evaluations?.filter(({ block }) => block.id !== id),
  }
  return names(staying, id)
}

/** Looks through every field, so that none that can hold an id is forgotten. */
function names(value: unknown, id: string): boolean {
  if (Array.isArray(value)) return value.some((item) => names(item, id))
  if (!isPlainRecord(value)) return value === id
  return Object.entries(value).some(([key, held]) => key === id || names(held, id))
}

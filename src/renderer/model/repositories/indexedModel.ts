import type { Comment } from '../kinds/comment.ts'
import type { Element } from '../kinds/element.ts'
import type { StoredModel } from '../kinds/workingModel.ts'

/** The lists that other scopes read whole. */
const INDEXED_LISTS = [
  'transitions',
  'observations',
  'causes',
  'solutions',
  'experiments',
  'unitTypes',
  'roles',
  'responsibilities',
  'operatingRules',
  'assignments',
  'checkMarks',
  'principles',
  'principleGroups',
  'aspectScales',
  'citations',
  'evaluations',
] as const satisfies readonly (keyof StoredModel)[]

/** A scope's model as the index has it: without what is long and read only where the scope is open. */
export type IndexedModel = Pick<StoredModel, 'relations' | (typeof INDEXED_LISTS)[number]> & {
  readonly elements: readonly Omit<Element, 'description'>[]
  readonly decisionCount?: number
  /** One of its lists would not read, so what it lacks may be there. */
  readonly isPart?: true
  /** Those that came from another scope: by them a move of that scope finds this one. */
  readonly comments?: readonly Omit<Comment, 'body'>[]
}

export function indexedModel(model: StoredModel): IndexedModel {
  const lists = INDEXED_LISTS.flatMap((list) => (model[list] === undefined ? [] : [[list, model[list]]]))
  const decisionCount = model.decisions?.length
  const comments = model.comments?.filter(({ from }) => from).map(({ body: _body, ...comment }) => comment)
  return {
    elements: model.elements.map(({ description: _description, ...element }) => element),
    relations: model.relations,
    ...Object.fromEntries(lists),
    ...(decisionCount && { decisionCount }),
    ...(comments?.length && { comments }),
  }
}

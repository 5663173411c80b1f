import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'

/** The lists of a scope, with no more of each record than a test needs. */
export type SaidModel = { readonly [Field in keyof StoredModel]?: unknown }

/** Puts a scope into a store, with these lists and with `more` of what it says of itself. Answers its id. */
export async function keepScope(
  scopes: ScopeRepository,
  path: string,
  lists: SaidModel,
  more: object = {},
): Promise<string> {
  const id = await ensureScope(scopes, path, { name: path })
  const { model } = (await scopes.state(id))!
  const content = { model: { ...model, ...lists }, images: [], ...more }
  landed(await scopes.apply([{ scope: id, steps: [stepOf({ type: 'scope.replace', content })] }]))
  return id
}

import { ShellError } from '#shared/words/shellError.ts'

import { newBoard } from '../boards/newBoard.ts'
import type { ScopeKind } from '../kinds/scopeKinds.ts'
import {
  ancestorScopes,
  isScopeBelow,
  ROOT_SCOPE,
  scopePathFor,
  scopePathLabel,
  scopeSegments,
} from '../kinds/scopePaths.ts'
import { toDiagram } from '../kinds/workingBoard.ts'
import { CHANGE_TRIES, ensureScope } from '../repositories/changeScopes.ts'
import { scopesNamed } from '../repositories/moveScope.ts'
import { type ModelAt, modelsOf, nodesOf, summaryOf } from '../repositories/readScopes.ts'
import type { Repositories, ScopeRepository, ScopeTree } from '../repositories/repositories.ts'
import { isRefused, landed, stepOf } from '../repositories/scopeWork.ts'
import { repositoryBeneath } from '../repositories/watchRepositories.ts'
import { flattenScopes, namesUnder, unreadableAt } from './scopeTree.ts'
import { TOPICS_PLACE } from './topics.ts'

interface NewScopeAsked {
  readonly parent: string
  readonly name: string
  readonly kind?: ScopeKind | undefined
  /** The name of a first board. */
  readonly board?: string | undefined
  /** The scopes above must be there; without this they are made. */
  readonly ancestorsRequired?: boolean
}

export interface CreatedScope {
  readonly path: string
  readonly id: string
  readonly name: string
  readonly kind: ScopeKind
  readonly board?: { readonly id: string; readonly name: string }
  /** Why the scope stands without the board that was asked for. */
  readonly boardRefused?: string
  readonly refused?: undefined
}

/**
 * Where scopes of each source were asked for without an answer, by parent and name: one may stand there, and another try
 * begins there.
 */
const unansweredIn = new WeakMap<ScopeRepository, Map<string, string>>()

/** Makes a scope, with a first board where one is asked for. */
export async function createScopeAt(
  { scopes, index }: Pick<Repositories, 'index' | 'scopes'>,
  { parent, name: asked, kind: askedKind, board, ancestorsRequired = false }: NewScopeAsked,
): Promise<CreatedScope | { readonly refused: 'shell.scopeGone' | 'shell.unreadableInTheWay' }> {
  const name = asked.trim()
  const kind = askedKind ?? (board === undefined ? 'domain' : 'landscape')
  const models = modelsOf(await index.read())
  const taken = new Set<string>()
  const asking = `${parent}/${name}`
  const source = repositoryBeneath(scopes)
  const unanswered = unansweredIn.get(source) ?? new Map<string, string>()
  unansweredIn.set(source, unanswered)

  for (;;) {
    const tree = await scopes.tree()
    const listing = summaryOf(tree)
    const listed = new Map(flattenScopes(listing).map((scope) => [scope.path, scope]))
    const above = listed.get(parent)
    if (!above && ancestorsRequired) return { refused: 'shell.scopeGone' }

    const path =
      unanswered.get(asking) ?? scopePathFor(parent, name, [...segmentsTaken(parent, tree, models), ...taken])
    if (unreadableAt(listing, path) !== undefined) return { refused: 'shell.unreadableInTheWay' }

    const missing = ancestorScopes(path).filter((each) => !listed.has(each))
    for (const each of missing.toReversed()) {
      await ensureScope(scopes, each, { name: scopePathLabel(each), kind: 'domain' })
    }
    const made = await scopes.create(path, { name, kind }).catch((cause: unknown) => {
      unanswered.set(asking, path)
      throw cause
    })
    unanswered.delete(asking)
    // Somebody else has made a scope of that name since the tree was read.
    if (isRefused(made) && made.refused === 'shell.scopeTaken' && taken.size < CHANGE_TRIES) {
      taken.add(scopePathLabel(path))
      continue
    }
    const { id } = landed(made, { path })
    return { path, id, name, kind, ...(board !== undefined && (await withBoard(scopes, id, board))) }
  }
}

/**
 * The segments that no new scope under the parent may have. What is still said of a scope that is gone would be said of
 * another one at its address.
 */
export function segmentsTaken(
  parent: string,
  tree: ScopeTree,
  models: readonly ModelAt[],
): readonly string[] {
  const above = flattenScopes(summaryOf(tree)).find(({ path }) => path === parent)
  const named = [
    ...models.flatMap(({ model }) => [...scopesNamed(model)]),
    ...nodesOf(tree.root).flatMap(({ relevantTo = [] }) => relevantTo.map(({ path }) => path)),
  ]
  const depth = scopeSegments(parent).length
  return [
    ...namesUnder(above),
    ...named.filter((path) => isScopeBelow(path, parent)).map((path) => scopeSegments(path)[depth]!),
    ...(parent === ROOT_SCOPE ? [TOPICS_PLACE] : []),
  ]
}

/** The scope stands by now, so that a board that fails is told of and does not make it undone. */
async function withBoard(
  scopes: ScopeRepository,
  scope: string,
  name: string,
): Promise<Pick<CreatedScope, 'board' | 'boardRefused'>> {
  const diagram = newBoard({}, { id: 'landscape', name })
  const commands = [
    { type: 'diagram.create', diagram: toDiagram(diagram) },
    { type: 'scope.describe', patch: { activeDiagramId: diagram.id } },
  ]
  try {
    landed(await scopes.apply([{ scope, steps: commands.map((command) => stepOf(command)) }]))
    return { board: { id: diagram.id, name } }
  } catch (cause) {
    return { boardRefused: cause instanceof ShellError ? cause.key : 'common.pick.notWritten' }
  }
}

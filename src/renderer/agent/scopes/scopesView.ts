import { isScopeBelow, isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { scopesServed } from '#renderer/model/organisation/servedScopes.ts'
import { countWrite } from '#renderer/model/repositories/countWrite.ts'
import { describeScopeAt, type ScopeHeader } from '#renderer/model/repositories/describeScopeAt.ts'
import { nodeAt, nodesOf } from '#renderer/model/repositories/readScopes.ts'
import { removeScopeAt } from '#renderer/model/repositories/removeScopeAt.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'
import { countsHeld, holdsOf, type ScopeHoldings } from '#renderer/model/scopes/holdsOf.ts'
import { createScopeAt } from '#renderer/model/treeIndex/createScopeAt.ts'
import { fileTopicsPlace } from '#renderer/model/treeIndex/fileTopicsPlace.ts'
import {
  type MovedScope,
  moveScopeUnder,
  scopesAMoveWrites,
} from '#renderer/model/treeIndex/moveScopeUnder.ts'
import { flattenScopes, scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { filedInBy, serveScopeBy } from '#renderer/model/treeIndex/serveScopeBy.ts'
import { topicFiledUnder, TOPICS_PLACE } from '#renderer/model/treeIndex/topics.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { AgentTree } from '../session/agentTree.ts'
import { scopeRefused } from './agentRefusals.ts'

export interface ScopesGiven {
  readonly repositories: Pick<Repositories, 'index' | 'scopes'>
  /** As the person sees it. */
  readonly tree: Pick<AgentTree, 'index' | 'listing'>
  /** Reads the tree again. */
  treeChanged(): void
  writable(path: string): boolean
  /** The scope that is open in the workspace. */
  openPath(): string | undefined
  notify(message: string, severity: 'warning'): void
  /** The name of the connected agent. */
  client(): string | undefined
  today(): string
  readonly translate: Translate
}

export interface ScopeReading {
  readonly path: string
  readonly name: string
  /** Absent where it does not read. */
  readonly revision?: string
  readonly holds?: ScopeHoldings
  /** The paths below it, parents before their children. */
  readonly below: readonly string[]
  /** How many below it do not read. */
  readonly hiddenBelow: number
  /** What it holds is not known in full. */
  readonly unreadable: boolean
}

interface NewScope {
  readonly parent: string
  readonly name: string
  readonly withBoard: boolean
  readonly topic: boolean
}

interface Removal {
  /** As they were when the agent was told what the scope holds. */
  readonly revision: string | undefined
  readonly holds: ScopeHoldings
  /** The person's own words, where the scope goes with all that it holds. */
  readonly personSaid?: string | undefined
}

export type ScopesView = ReturnType<typeof scopesView>

/** How long the next call may have to wait for what the person sees. */
const LISTED_WITHIN_MS = 3000
const LOOK_MS = 25

/**
 * The tree of scopes as agents read and change it. The scope that a person works in is left alone, and a change is
 * answered once the person's tree shows it, so that the next read agrees with it.
 */
export function scopesView(now: () => ScopesGiven) {
  // A refusal is told to the agent. Kept for another try, the write could land when nobody wants it any more.
  const scopesNow = () => repositoryBeneath(now().repositories.scopes)

  async function settled(isShown: (given: ScopesGiven) => boolean): Promise<void> {
    now().treeChanged()
    for (let left = LISTED_WITHIN_MS / LOOK_MS; left > 0 && !isShown(now()); left -= 1) {
      await new Promise((resolve) => setTimeout(resolve, LOOK_MS))
    }
  }
  const isListed = (path: string) => (given: ScopesGiven) => listedAt(given, path) !== undefined

  /** Counts the whole of a change as one write under way, and answers a store's no. */
  async function caught<Answer>(
    scope: string,
    change: () => Promise<Answer>,
  ): Promise<Answer | AgentRefusal> {
    try {
      return await countWrite(now().repositories.scopes, change())
    } catch (cause) {
      if (cause instanceof ShellError) return scopeRefused(cause.key, scope)
      throw cause
    }
  }

  async function read(path: string): Promise<ScopeReading | undefined> {
    const { root, unreadable = [] } = await scopesNow().tree()
    const node = nodeAt(root, path)
    if (!node) return undefined
    const state = await scopesNow().state(node.id)
    return {
      path,
      name: node.name,
      ...(state && { revision: state.revision, holds: holdsOf(state) }),
      below: nodesOf(node)
        .slice(1)
        .map(({ address }) => address),
      hiddenBelow: unreadable.filter((each) => isScopeBelow(each, path)).length,
      unreadable: !state || state.later === true || (state.unreadable ?? []).length > 0,
    }
  }

  return {
    read,
    isOpen: (path: string) => path === now().openPath(),

    create: ({ name, withBoard, topic, ...asked }: NewScope) =>
      caught(asked.parent, async () => {
        const { repositories, tree, writable, translate: t } = now()
        const parent = topic ? topicFiledUnder(flattenScopes(tree.listing()), asked.parent) : asked.parent
        if (!writable(parent)) return scopeRefused('agent.readOnly', parent)
        if (parent === TOPICS_PLACE) await fileTopicsPlace(scopesNow(), t('topics.title'))
        const made = await createScopeAt(
          { scopes: scopesNow(), index: repositories.index },
          {
            parent,
            name,
            ...(topic && { kind: 'topic' }),
            ...(withBoard && { board: t('common.newDiagram') }),
            ancestorsRequired: true,
          },
        )
        if (made.refused !== undefined) return scopeRefused(made.refused, parent)
        // The board comes with a write of its own.
        const views = made.board ? 1 : 0
        await settled((given) => (listedAt(given, made.path)?.diagrams ?? -1) >= views)
        const { id, ...said } = made
        return { ...said, revision: (await scopesNow().state(id))?.revision }
      }),

    /** Lets a unit serve a scope, as the unit's own scope says it. */
    serve: (path: string, unit: string) =>
      caught(path, async () => {
        const { tree, writable, openPath, today } = now()
        const index = tree.index()
        const open = openPath()
        if (open !== undefined && filedInBy(index)(unit) === open) {
          return scopeRefused(
            'scope.isOpen',
            open,
            'the unit is kept in the scope open in the workspace: link it there, with element.update of its scopes',
          )
        }
        if (path === open) return scopeRefused('scope.isOpen', path)
        const served = await serveScopeBy(
          { scopes: scopesNow(), index, writable, today: today() },
          path,
          unit,
        )
        if (served.refused !== undefined) return scopeRefused(served.refused, served.scope ?? path)
        const { scopeType, keptIn, written } = served
        const isShown = (given: ScopesGiven) =>
          given.tree
            .index()
            .units()
            .some((kept) => kept.unit.id === unit && scopesServed(kept.unit, () => keptIn).includes(path)) &&
          (scopeType === undefined || listedAt(given, path)?.unitTypeId === scopeType)
        if (written) await settled(isShown)
        return { unit, keptIn, ...(scopeType !== undefined && { scopeType }) }
      }),

    describe: (path: string, header: ScopeHeader) =>
      caught(path, async () => {
        if (path === now().openPath()) return scopeRefused('scope.isOpen', path)
        if (!now().writable(path)) return scopeRefused('agent.readOnly', path)
        const described = await describeScopeAt(scopesNow(), path, header)
        if (!described) return scopeRefused('agent.unknownScope', path)
        if (described.changed.length > 0) await settled((given) => saysHeader(listedAt(given, path), header))
        return { path, changed: described.changed }
      }),

    move: (path: string, parent: string): Promise<MovedScope | AgentRefusal> =>
      caught(path, async () => {
        const { repositories, openPath, writable } = now()
        const open = openPath()
        if (open !== undefined && isWithinScope(open, path)) return scopeRefused('scope.isOpen', open)
        const closed = [path, parent].find((each) => !writable(each))
        if (closed !== undefined) return scopeRefused('agent.readOnly', closed)
        if (open !== undefined) {
          const written = await scopesAMoveWrites(scopesNow(), repositories.index, path)
          const why = `the scope open in the workspace names ${path} and would be re-addressed behind its session: open a home first`
          if (written.includes(open)) return scopeRefused('scope.isOpen', open, why)
        }
        const moved = await moveScopeUnder(scopesNow(), repositories.index, path, parent)
        if (!moved) return scopeRefused('agent.unknownScope', path)
        await settled((given) => isListed(moved.to)(given) && !isListed(path)(given))
        return moved
      }),

    remove: (path: string, { revision, holds, personSaid }: Removal) =>
      caught(path, async () => {
        const { openPath, writable, notify, client, translate: t } = now()
        const open = openPath()
        if (open !== undefined && isWithinScope(open, path)) return scopeRefused('scope.isOpen', open)
        if (!writable(path)) return scopeRefused('agent.readOnly', path)
        const held = await read(path)
        if (revision === undefined || held?.unreadable) return scopeRefused('scope.unreadable', path)
        const removed = await removeScopeAt(scopesNow(), path, { expects: revision, leafOnly: true })
        if (!removed) return scopeRefused('agent.unknownScope', path)
        await settled((given) => !isListed(path)(given))

        if (personSaid !== undefined) {
          const others = countsHeld(holds).filter(([kind]) => kind !== 'views')
          const records = others.reduce((sum, [, count]) => sum + count, 0)
          const said = {
            agent: client() ?? t('agent.someone'),
            name: held?.name || path,
            what: t('agent.scopeRemovedWhat', { views: holds.views, records }),
            said: personSaid,
          }
          notify(t('agent.scopeRemoved', said), 'warning')
        }
        return { removed }
      }),
  }
}

const listedAt = ({ tree }: ScopesGiven, path: string) => scopeAt(tree.listing(), path)

function saysHeader(row: ReturnType<typeof scopeAt>, header: ScopeHeader): boolean {
  const { name, links } = header
  const isNamed = typeof name !== 'string' || row?.name === name.trim()
  const isLinked = links === undefined || same(row?.links ?? [], links ?? [])
  const isTyped = (['kind', 'unitTypeId'] as const).every(
    (field) => header[field] === undefined || (row?.[field] ?? null) === header[field],
  )
  return row !== undefined && isNamed && isLinked && isTyped
}

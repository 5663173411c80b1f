import type { Command } from '#renderer/model/commands/command.ts'
import { isWithinScope, parentScope } from '#renderer/model/kinds/scopePaths.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { countWrite, makeWhole } from '#renderer/model/repositories/countWrite.ts'
import { describeScopeAt } from '#renderer/model/repositories/describeScopeAt.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { removeScopeAt } from '#renderer/model/repositories/removeScopeAt.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'
import { refusalKey, writeIn } from '#renderer/model/repositories/writeInScope.ts'
import { countsHeld, holdsOf } from '#renderer/model/scopes/holdsOf.ts'
import {
  endedOn,
  type RelevantLink,
  stoppedToday,
  withDays,
  withLink,
  withoutLink,
} from '#renderer/model/scopes/relevantTo.ts'
import { createScopeAt } from '#renderer/model/treeIndex/createScopeAt.ts'
import { fileTopicsPlace } from '#renderer/model/treeIndex/fileTopicsPlace.ts'
import { TOPICS_PLACE } from '#renderer/model/treeIndex/topics.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { fileScopeUnder, notCarriedSaid } from '../scopeFields/fileScopeUnder.ts'

export interface TopicChangesGiven {
  readonly repositories: Pick<Repositories, 'index' | 'scopes'>
  readonly today: string
  writable(path: string): boolean
  nameOfScope(path: string): string
  /** Reads the organisation again. */
  treeChanged(): void
  readonly notify: Notify
  readonly failed: Failed
  readonly t: Translate
}

interface TopicChange {
  readonly name?: string
  readonly description?: string
  /** Files it under that topic, or under none. */
  readonly parent?: string | undefined
}

type Links = readonly RelevantLink[]

/** All that is changed of topics. Whatever is refused the person is told. `now`: what a topic says as they see it. */
export function topicChanges(
  given: TopicChangesGiven,
  now: (path: string) => { readonly name: string; readonly description: string } | undefined,
) {
  const { repositories, today, writable, nameOfScope, treeChanged, notify, failed, t } = given
  const { scopes } = repositories
  const refuse = (key: string) => notify(t(key), 'error')
  const tell = (where: string, cause: unknown) =>
    failed(where, cause, cause instanceof ShellError ? cause.key : 'common.pick.notWritten')

  /**
   * Works on the links as they stand when it lands, so that two quick changes both hold. Nothing is changed where others
   * have left no place for it.
   */
  async function changeLinks(topic: string, change: (links: Links) => Links | undefined): Promise<boolean> {
    let isPassed = false
    try {
      const written = await writeIn({ scopes, writable }, topic, ({ relevantTo = [] }) => {
        const next = change(relevantTo)
        isPassed = next === undefined
        return !next || same(next, relevantTo) ? undefined : [describes(next)]
      })
      const refusal = isPassed ? 'kit.property.changedMeanwhile' : refusalKey(written)
      if (refusal !== undefined) refuse(refusal)
      if (written.ok) treeChanged()
      return refusal === undefined
    } catch (cause) {
      tell('topics.link', cause)
      return false
    }
  }

  /** Answers the path of the new topic; nothing where none was made. */
  async function create(name: string, parent: string | undefined, places: readonly string[]) {
    const links = places.reduce<Links>((held, place) => withLink(held, place, today), [])
    let path: string | undefined
    const making = makeWhole(scopes, { key: 'work.refusedNewScope', name: name.trim() }, async () => {
      const made = await makeIn(name, parent)
      if (made.refused !== undefined) {
        refuse(made.refused)
        return false
      }
      path = made.path
      // Without its links it stands all the same, and the person has been told.
      if (links.length === 0 || !(await changeLinks(path, () => links))) treeChanged()
      return true
    })
    try {
      await countWrite(scopes, making)
    } catch (cause) {
      tell('topics.create', cause)
    }
    return path
  }

  async function makeIn(name: string, parent: string | undefined) {
    const beneath = repositoryBeneath(scopes)
    if (parent === undefined) await fileTopicsPlace(beneath, t('topics.title'))
    return createScopeAt(
      { ...repositories, scopes: beneath },
      {
        parent: parent ?? TOPICS_PLACE,
        name,
        kind: 'topic',
        ancestorsRequired: true,
      },
    )
  }

  /** Answers whether all of it landed. */
  async function update(path: string, change: TopicChange): Promise<boolean> {
    const { parent = TOPICS_PLACE, ...header } = change
    const isMoved = 'parent' in change && parent !== parentScope(path) && !isWithinScope(parent, path)
    const { name, description } = now(path) ?? {}
    try {
      if (Object.keys(header).length > 0) {
        const write = describeScopeAt(scopes, path, header, { saw: { name, description } })
        const described = await countWrite(scopes, write)
        if (!described) throw new ShellError('shell.scopeGone')
        if (described.isPassed) {
          refuse('kit.property.changedMeanwhile')
          treeChanged()
          return false
        }
      }
      const moved = isMoved ? await fileScopeUnder(repositories, path, parent, t) : undefined
      const left = moved && notCarriedSaid(moved, nameOfScope, t)
      if (left !== undefined) notify(left, 'warning')
      treeChanged()
      return true
    } catch (cause) {
      tell('topics.update', cause)
      treeChanged()
      return false
    }
  }

  /** Removes a topic in which nothing lies. Answers whether it is gone. */
  async function remove(path: string): Promise<boolean> {
    if (!writable(path)) return false
    try {
      const scope = await readScope(scopes, path)
      if (scope && (scope.unreadable || countsHeld(holdsOf(scope)).length > 0)) {
        refuse('topics.removeRefusedShort')
        return false
      }
      if (scope) {
        await countWrite(scopes, removeScopeAt(scopes, path, { expects: scope.revision, leafOnly: true }))
      }
      treeChanged()
      return true
    } catch (cause) {
      tell('topics.remove', cause)
      return false
    }
  }

  return {
    relate: (topic: string, path: string, from = today) =>
      changeLinks(topic, (links) => withLink(links, path, from)),
    endLink: (topic: string, link: RelevantLink, day: string) =>
      changeLinks(topic, (links) => endedOn(links, link, day)),
    stopHere: (topic: string, path: string) =>
      changeLinks(topic, (links) => stoppedToday(links, path, today)),
    setLink: (topic: string, link: RelevantLink, days: Omit<RelevantLink, 'path'>) =>
      changeLinks(topic, (links) => withDays(links, link, days)),
    removeLink: (topic: string, link: RelevantLink) =>
      changeLinks(topic, (links) => withoutLink(links, link)),
    create,
    update,
    remove,
  }
}

const describes = (relevantTo: Links): Command => ({
  type: 'scope.describe',
  patch: { relevantTo: relevantTo.length > 0 ? relevantTo : null },
})

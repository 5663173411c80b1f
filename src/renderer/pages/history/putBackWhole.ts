import { pastScope } from '#renderer/model/repositories/pastScope.ts'
import { contentOf, snapshotOf } from '#renderer/model/repositories/readScopes.ts'
import type { HistoryEntry, Repositories } from '#renderer/model/repositories/repositories.ts'
import { isRefused, landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'
import type { ScopeContent } from '#renderer/model/scopes/scopeContent.ts'

interface PutBack {
  /** How many pictures of that time are kept nowhere any more. */
  readonly left: number
  /** What the source could not read and has kept beside the new files. */
  readonly setAside: readonly string[]
}

/**
 * Lays a whole earlier state over a scope that did not read, which the history keeps as it was under the subject.
 * Answers nothing where either state is gone.
 */
export async function putBackWhole(
  repositories: Pick<Repositories, 'history' | 'scopes'>,
  scope: string,
  entry: Pick<HistoryEntry, 'id' | 'scope'>,
  subject: string,
): Promise<PutBack | undefined> {
  // Its refusals are told here, and are not to wait for another try.
  const scopes = repositoryBeneath(repositories.scopes)
  const [past, present] = await Promise.all([
    pastScope({ history: repositories.history, scopes }, entry),
    scopes.state(scope),
  ])
  if (!past || !present) return undefined

  const write = (content: ScopeContent) => {
    const command = { type: 'scope.replace', content, putBack: { subject } } as const
    return scopes.apply([{ scope, steps: [stepOf(command)], expects: present.revision }])
  }
  const content = contentOf(snapshotOf(past))
  const first = await write(content)
  if (!isRefused(first) || first.refused !== 'shell.imageBytesGone') {
    return { left: 0, setAside: landed(first).setAside ?? [] }
  }
  const held = new Set(present.images.map(({ contentAddress }) => contentAddress))
  const images = content.images.filter(({ contentAddress }) => held.has(contentAddress))
  const { setAside = [] } = landed(await write({ ...content, images }))
  return { left: content.images.length - images.length, setAside }
}

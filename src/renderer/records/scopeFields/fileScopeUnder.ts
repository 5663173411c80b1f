import { countWrite } from '#renderer/model/repositories/countWrite.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { fileTopicsPlace } from '#renderer/model/treeIndex/fileTopicsPlace.ts'
import { type MovedScope, moveScopeUnder } from '#renderer/model/treeIndex/moveScopeUnder.ts'
import { TOPICS_PLACE } from '#renderer/model/treeIndex/topics.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

/** Takes a scope to another place in the tree. Among the topics that place may have to be made first. */
export async function fileScopeUnder(
  { index, scopes }: Pick<Repositories, 'index' | 'scopes'>,
  path: string,
  parent: string,
  t: Translate,
): Promise<MovedScope> {
  if (parent === TOPICS_PLACE) await fileTopicsPlace(scopes, t('topics.title'))
  const moved = await countWrite(scopes, moveScopeUnder(scopes, index, path, parent))
  if (!moved) throw new ShellError('shell.scopeGone')
  return moved
}

/** Names the scopes that still look for the moved one where it was, if there are any. */
export function notCarriedSaid(
  { notCarried }: MovedScope,
  nameOfScope: (path: string) => string,
  t: Translate,
): string | undefined {
  if (notCarried.length === 0) return undefined
  const scopes = notCarried.map(({ scope }) => nameOfScope(scope)).join(', ')
  return t('settings.movedNotCarried', { scopes })
}

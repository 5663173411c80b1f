import type { Command } from '#renderer/model/commands/command.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { changeScopes } from '#renderer/model/repositories/changeScopes.ts'
import { countWrite } from '#renderer/model/repositories/countWrite.ts'
import {
  type BlockMove,
  type BlockMoveRefusal,
  type BlockMoveRefused,
  planBlockMove,
} from '#renderer/model/repositories/planBlockMove.ts'
import {
  modelsOf,
  readScopes,
  type ScopeSnapshot,
  summaryOf,
} from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { keptAt } from '#renderer/model/repositories/scopeWork.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'
import { refusalKey } from '#renderer/model/repositories/writeInScope.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { scopesUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

const REFUSAL_WORD: { readonly [Refusal in BlockMoveRefusal]: string } = {
  sameScope: 'blocks.moveSameScope',
  unknownScope: 'blocks.moveUnknownScope',
  unknownBlock: 'blocks.moveUnknownBlock',
  taken: 'blocks.moveTaken',
  pictureTaken: 'blocks.movePictureTaken',
  comparedTwice: 'blocks.moveComparedTwice',
}

export interface MovesBlock {
  readonly repositories: Pick<Repositories, 'images' | 'index' | 'scopes'>
  writable(path: string): boolean
  nameOfScope(path: string): string
  /** Reads the organisation again. */
  treeChanged(): void
  readonly notify: Notify
  readonly failed: Failed
  readonly t: Translate
}

/** Moves a building block with all that hangs on it, or not at all; tells the person which. Answers whether it moved. */
export async function moveBlock(given: MovesBlock, move: BlockMove): Promise<boolean> {
  const { notify, failed, nameOfScope, t, treeChanged, repositories } = given
  try {
    const moved = await countWrite(repositories.scopes, land(given, move))
    if ('name' in moved) {
      treeChanged()
      notify(t('blocks.moved', { name: moved.name, scope: nameOfScope(move.to) }), 'success')
      return true
    }
    notify('said' in moved ? moved.said : moveRefusedWords(moved, given), 'error')
  } catch (cause) {
    const key = cause instanceof ShellError ? refusalKey({ ok: false, reason: cause.key }) : undefined
    failed('blocks.move', cause, key ?? 'common.pick.notWritten')
  }
  return false
}

function moveRefusedWords(
  { refused, scope, picture = '' }: BlockMoveRefused,
  { nameOfScope, t }: MovesBlock,
) {
  return t(REFUSAL_WORD[refused], { scope: nameOfScope(scope), picture })
}

type Moved = { readonly name: string } | { readonly said: string } | BlockMoveRefused

async function land(given: MovesBlock, move: BlockMove): Promise<Moved> {
  const { repositories, nameOfScope, t, writable } = given
  const { scopes } = repositories
  if (move.from === move.to) return { refused: 'sameScope', scope: move.to }

  const { comparing, unread } = await comparisonsOf(repositories, move)
  if (unread.length > 0) {
    return { said: t('blocks.moveNotAllRead', { scopes: unread.map(nameOfScope).join(', ') }) }
  }
  const paths = [...new Set([move.to, ...comparing, move.from])]
  const closed = paths.find((path) => !writable(path))
  if (closed !== undefined) return { said: t('blocks.moveNotAllowed', { scope: nameOfScope(closed) }) }

  const read = await readScopes(scopes, paths)
  const plan = planBlockMove(
    move,
    read.filter((scope) => scope !== undefined),
  )
  if ('refused' in plan) return plan
  const carried = await carryPictures(repositories, plan.pictures, read.at(-1), read[0])

  let outcome: Moved = { name: plan.name }
  const changed = await changeScopes(scopes, paths, (now) => {
    const next = planBlockMove(move, [...now.values()])
    if ('refused' in next) {
      outcome = next
      return new Map()
    }
    if (next.pictures.some(({ name }) => !carried.has(name))) {
      outcome = { said: t('shell.scopeMoved') }
      return new Map()
    }
    outcome = { name: next.name }
    const images = next.pictures.flatMap(({ name }) => carried.get(name) ?? [])
    return new Map(
      next.writes.map(({ path, command }): [string, readonly Command[]] => [
        path,
        [...(path === move.to ? images.map((image) => ({ type: 'image.add', image })) : []), command],
      ]),
    )
  })
  return changed ? outcome : { said: t('shell.scopeGone') }
}

/** Read anew: a comparison that nobody told the screen of would lose its block. */
async function comparisonsOf(
  { index, scopes }: Pick<Repositories, 'index' | 'scopes'>,
  { block, from }: BlockMove,
) {
  const all = indexScopes(modelsOf(await index.read()))
  return {
    unread: scopesUnread(all, summaryOf(await scopes.tree())),
    comparing: all
      .evaluations()
      .filter(({ evaluation }) => evaluation.block.id === block && evaluation.block.scope === from)
      .map(({ scope }) => scope),
  }
}

/** The pictures as the scope reached will hold them; nothing for one whose bytes are lost already. */
async function carryPictures(
  { images }: Pick<Repositories, 'images'>,
  pictures: readonly ImageEntry[],
  left: ScopeSnapshot | undefined,
  reached: ScopeSnapshot | undefined,
): Promise<ReadonlyMap<string, ImageEntry | undefined>> {
  // Another try would keep a picture, and leave the block where it is.
  const beneath = repositoryBeneath(images)
  const carried = new Map<string, ImageEntry | undefined>()
  for (const picture of left && reached ? pictures : []) {
    const { name } = picture
    const found = await images.bytes(left!.id, name)
    const contentAddress = found && keptAt(await beneath.put(reached!.id, name, found.bytes))
    carried.set(name, contentAddress === undefined ? undefined : { ...picture, contentAddress })
  }
  return carried
}

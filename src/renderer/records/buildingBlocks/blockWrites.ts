import type { Command } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { readScope, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { refusalKey, type ScopeChange, type Written } from '#renderer/model/repositories/writeInScope.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { moveBlock, type MovesBlock } from './moveBlock.ts'
import type { Meanwhile } from './writtenMeanwhile.ts'

export interface BlockWriteGiven extends MovesBlock {
  readonly index: TreeIndex
  readonly today: string
  makeId(prefix: string): string
  writeIn(path: string, change: ScopeChange): Promise<Written>
}

/** A change to a block as it stands when the change lands; nothing where what it changes has gone. */
export type BlockChange = (block: Element) => Patch<Element> | undefined

/** The text of a block, with the pictures of the scope that keeps it. */
export interface BlockDocument {
  readonly text: string
  readonly path: string
  readonly scopeId: string
  readonly images: readonly ImageEntry[]
}

export function blockWrites(given: BlockWriteGiven) {
  const { index, makeId, repositories, failed } = given
  const keeperOf = (id: string) => index.buildingBlocks().findLast(({ block }) => block.id === id)?.scope

  return {
    makeId,
    /** Answers the id of the new block; nothing where none was made. */
    async create(path: string, name: string): Promise<string | undefined> {
      const id = makeId('blk')
      const element = {
        id,
        kind: 'buildingBlock',
        name: name.trim(),
        lifecycle: 'live',
        isManaged: false,
        aspects: {},
      }
      const landed = await landIn(given, path, () => [{ type: 'element.create', element }])
      return landed ? id : undefined
    },

    async document(id: string): Promise<BlockDocument | undefined> {
      const path = keeperOf(id)
      if (path === undefined) return undefined
      try {
        const scope = await readScope(repositories.scopes, path)
        const text = (scope && blockIn(scope, id)?.description) ?? ''
        return { text, path, scopeId: scope?.id ?? '', images: scope?.images ?? [] }
      } catch (cause) {
        failed('blocks.document', cause, 'blocks.documentUnread')
        return undefined
      }
    },

    /** Answers whether the change stands. */
    async update(id: string, change: BlockChange, meanwhile?: Meanwhile<Element>): Promise<boolean> {
      return landIn(given, keeperOf(id), (scope) => {
        const block = blockIn(scope, id)
        const patch = block && change(block)
        const met = patch && meanwhile?.(block)
        if (met !== undefined) return met
        return patch && (Object.keys(patch).length > 0 ? [{ type: 'element.update', id, patch }] : [])
      })
    },

    async move(id: string, to: string): Promise<boolean> {
      const from = keeperOf(id)
      return from !== undefined && moveBlock(given, { block: id, from, to })
    },
  }
}

const blockIn = ({ model }: ScopeSnapshot, id: string) => model.elements.find((element) => element.id === id)

/**
 * Writes into one scope, and tells the person where that failed. A change that answers nothing found its record gone;
 * one that answers words says by them why it is not made.
 */
export async function landIn(
  { failed, notify, t, treeChanged, writeIn }: BlockWriteGiven,
  path: string | undefined,
  change: (scope: ScopeSnapshot) => readonly Command[] | string | undefined,
): Promise<boolean> {
  if (path === undefined) {
    notify(t('command.gone'), 'error')
    return false
  }
  let isMade = true
  try {
    const written = await writeIn(path, (scope) => {
      const answer = change(scope)
      isMade = typeof answer === 'object'
      if (typeof answer === 'object') return answer
      // Told here, since another try of a refused write asks again long after this has answered.
      notify(answer ?? t('command.gone'), 'error')
      // The screen showed what stood before.
      treeChanged()
      return undefined
    })
    const refusal = refusalKey(written)
    if (refusal !== undefined) notify(t(refusal), 'error')
    return isMade && refusal === undefined
  } catch (cause) {
    failed('blocks.write', cause, cause instanceof ShellError ? cause.key : 'common.pick.notWritten')
    return false
  }
}

import { NOT_LISTED } from '#renderer/model/treeIndex/scopeTree.ts'
import { EMPTY_INDEX } from '#renderer/model/treeIndex/treeIndex.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'

interface Around {
  readonly index?: ShellParts['tree']['index']
  readonly listing?: ShellParts['organisation']['tree']
  readonly go?: ShellParts['moves']['go']
}

/** The parts of the shell, as far as the records of an open scope ask them. */
export function partsAround({ index = EMPTY_INDEX, listing = NOT_LISTED, go = () => {} }: Around = {}) {
  let lastId = 0
  const parts = {
    moves: { go },
    organisation: { tree: listing },
    props: { makeId: (prefix: string) => `${prefix}${(lastId += 1)}` },
    todayDay: '2026-06-01',
    tree: { index },
  }
  return parts as unknown as ShellParts
}

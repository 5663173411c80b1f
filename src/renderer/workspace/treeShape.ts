import { useEffect } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { PublishedSteps } from '#renderer/shell/sources/scopeSession.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

const SHAPING = ['element.create', 'element.delete', 'element.link', 'relation.create', 'relation.delete']

/** The fields of an element that other scopes read. */
const SHAPE_FIELDS = [
  'name',
  'kind',
  'parentId',
  'ref',
  'lifecycle',
  'lifecycleDates',
  'owner',
  'partyId',
  'scopes',
  'unitTypeId',
  'shared',
  'outside',
]

const SETTLE_MS = 1500

/** Whether a change makes other scopes read this one differently. */
function changesTreeShape(command: Command): boolean {
  const { type, commands, patch } = command as Command & {
    readonly commands?: readonly Command[]
    readonly patch?: object
  }
  if (commands) return commands.some(changesTreeShape)
  if (type === 'element.update') return Object.keys(patch ?? {}).some((field) => SHAPE_FIELDS.includes(field))
  return SHAPING.includes(type)
}

interface TreeShapeWatch {
  readonly settleMs?: number
  /** Nothing is read while the source is out of reach. */
  readonly connected?: (() => boolean) | undefined
}

/** Where no write of the scope tells of it, the tree follows what its steps change of it. */
export function useTreeShape({ steps }: Pick<ModelSession, 'steps'>): void {
  const { kind, publishesSteps } = useShell()
  const { treeChanged } = useParts().writes
  const { onPublish } = steps
  useEffect(
    () =>
      publishesSteps ? watchTreeShape(onPublish, treeChanged, { connected: kind.connected }) : undefined,
    [publishesSteps, onPublish, treeChanged, kind],
  )
}

/** Reads the tree again once changes of its shape have settled, where steps go to a server one by one. */
export function watchTreeShape(
  onChange: PublishedSteps['onChange'],
  readAgain: () => void,
  { settleMs = SETTLE_MS, connected = () => true }: TreeShapeWatch = {},
): () => void {
  let settling: ReturnType<typeof setTimeout> | undefined
  const stop = onChange(({ commands }) => {
    if (!commands.some(changesTreeShape)) return
    clearTimeout(settling)
    settling = setTimeout(() => {
      if (connected()) readAgain()
    }, settleMs)
  })
  return () => {
    stop()
    clearTimeout(settling)
  }
}

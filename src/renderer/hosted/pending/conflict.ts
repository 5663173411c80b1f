import type { Replaced } from '#renderer/model/allCommands/replaced.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { given } from '#shared/given.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import type { PendingStep } from './pendingStep.ts'

/** Why a step was never sent: the server is older than a field that it carries. */
export const HELD_BACK = 'hosted.heldBack'

/** Why a server refuses steps of a scope that it does not have at that path. */
export const SCOPE_GONE = 'shell.scopeGone'

/** It went on about what an earlier change made that could not stand either. */
export const BUILDS_ON = 'hosted.buildsOn'

/** Others have moved what ours was to stand under beneath it. */
export const UNDER_ITSELF = 'hosted.conflict.underItself'

/** A step of ours that will not stand as it is, and waits for a person. */
export interface Resolution {
  readonly changeId: string
  readonly stepId: string
  readonly scope: string
  readonly scopeId?: string
  readonly account?: string
  readonly command: Command
  readonly replaced?: Replaced
  readonly reason: string
  /** The steps of others that ours lost to. */
  readonly competing: readonly SequencedStep[]
  readonly at: number
}

export function conflictOf(
  { changeId, stepId, scope, scopeId, account, command, replaced, at }: PendingStep,
  reason: string,
  competing: readonly SequencedStep[] = [],
): Resolution {
  return given({
    changeId,
    stepId,
    scope,
    scopeId,
    account,
    command,
    replaced,
    reason,
    competing,
    at,
  })
}

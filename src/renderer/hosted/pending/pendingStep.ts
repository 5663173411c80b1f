import type { Replaced } from '#renderer/model/allCommands/replaced.ts'
import type { Command } from '#renderer/model/commands/command.ts'

/** How far a step has come. Without any it waits, and may have landed: it was sent, and no answer came. */
export type StepState =
  /** Made here, and never sent. */
  | 'new'
  /** The same, in place of earlier letters that the queue may still hold. */
  | 'joined'
  /** Handed over, and not answered yet. */
  | 'sent'
  /** Lost to steps of others, and waits until these have come. */
  | 'held'

/** A change made here that does not yet have its place in the order of its scope. */
export interface PendingStep {
  /** The path of the scope. */
  readonly scope: string
  /** Finds the scope again where somebody has filed it elsewhere. Absent from what earlier versions kept. */
  readonly scopeId?: string
  /** Names the change; the step is published under it. */
  readonly changeId: string
  /** The entry of the scope's own history that holds the change. */
  readonly stepId: string
  /** The last step of the scope that stood when this one was made. */
  readonly base: number
  readonly command: Command
  /** By this it can be laid over what others have written since. Absent from what earlier versions kept. */
  readonly replaced?: Replaced
  /** In milliseconds. */
  readonly at: number
  /** Who made it: it goes out under no other name. Absent where a source knows no accounts. */
  readonly account?: string
  /** The change that it undoes, where it does nothing else and that was sent already. */
  readonly undoes?: string
  /** How often it was made again because an id of it was taken. */
  readonly reminted?: number
  /** Nobody asked for it. */
  readonly unattended?: true
  readonly state?: StepState
}

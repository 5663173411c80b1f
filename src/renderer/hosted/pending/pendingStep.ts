import type { Replaced } from '#renderer/model/allCommands/replaced.ts'
import type { Command } from '#renderer/model/commands/command.ts'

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
  /** How often it was made again because an id of it was taken. */
  readonly reminted?: number
  /** Nobody asked for it. */
  readonly unattended?: true
  /** Handed over, and not answered yet. */
  readonly inFlight?: boolean
  /** Why it was refused, while it is kept for another try. */
  readonly answered?: string
}

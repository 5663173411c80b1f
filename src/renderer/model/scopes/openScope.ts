import type { Command } from '../commands/command.ts'
import type { Model } from '../lists/workingModel.ts'

/** The session of the scope that is open, as changes over several scopes reach it. */
export interface OpenSession {
  indexed(): Model
  /** Nothing when the command was refused. */
  dispatch(command: Command): unknown
}

export interface OpenScopeWrites {
  /** Where the open scope lies. */
  readonly scope: string
  readonly session: OpenSession
  /** Fails where the scope could not be written. */
  save(): Promise<unknown>
  /** Every change travels as it is made, so nothing waits to be saved. */
  readonly published?: boolean | undefined
}

export type OpenScopeLanded =
  | { readonly changed: readonly string[]; readonly unsaved?: true }
  /** The other scopes keep what was written. */
  | 'refused'

/**
 * Lands the open scope's part of a change after that of the others. Undo would take back this part alone, so it is
 * refused there with the text of `barrier`.
 */
export async function landOpenScope(
  { scope, session, save, published }: OpenScopeWrites,
  command: Command | undefined,
  { written, barrier }: { readonly written: readonly string[]; readonly barrier: string },
): Promise<OpenScopeLanded> {
  if (!command) return { changed: written }
  const isAlone = written.length === 0
  if (session.dispatch(isAlone ? command : { ...command, barrier }) === undefined) return 'refused'
  const changed = [...written, scope]
  if (isAlone || published) return { changed }
  try {
    await save()
    return { changed }
  } catch {
    // The saving tells the person itself, and tries again.
    return { changed, unsaved: true }
  }
}

import { createContext, use } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { bringPictures } from '#renderer/model/repositories/bringPictures.ts'
import { readScopes } from '#renderer/model/repositories/readScopes.ts'
import { type ScopeWork, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { Written } from '#renderer/model/repositories/writeInScope.ts'
import { typedByUnitType } from '#renderer/model/scopes/typeChoice.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useLandAnalysis } from '#renderer/shell/writing/useLandAnalysis.ts'
import { useLandInScopes } from '#renderer/shell/writing/useLandInScopes.ts'
import { useWriteIn } from '#renderer/shell/writing/useWriteIn.ts'
import { given } from '#shared/given.ts'

import type { ModelSession } from '../modelSession/modelSession.ts'

/**
 * Changes that reach beyond the open scope. Each answers later how it went; `refusalWords` says a no. What the open
 * scope got of one is a step of its own, and undo says there why it cannot be taken back.
 */
export type WritesAcross = ReturnType<typeof useOpenWrites>

/** Given by the screen of the open scope to everything in it. */
export const WritesAcrossContext = createContext<WritesAcross | undefined>(undefined)

export function useWritesAcross(): WritesAcross {
  const writes = use(WritesAcrossContext)
  if (!writes) throw new Error('no scope is open around this part of the screen')
  return writes
}

const BY_AGENT = 'agent'

type ScopeTyped = Written & {
  /** The open scope says it, and is not yet written. */
  readonly unsaved?: true
}

/** For the screen that opens the scope. */
export function useOpenWrites(
  scope: string,
  session: ModelSession,
  /** Writes the open scope. */
  save: () => Promise<unknown>,
) {
  const { heldSteps, publishesSteps, repositories } = useShell()
  const { people, writable, writes } = useParts()
  const open = {
    scope,
    id: () => session.snapshot().id,
    scopes: repositories.scopes,
    session,
    save,
    ...(heldSteps && {
      holdAcross: (others: readonly ScopeWork[], own: Command) =>
        heldSteps.holdAcross(
          { ...given({ id: session.snapshot().id }), address: scope },
          stepOf(own),
          others,
        ),
    }),
    published: publishesSteps,
    writable,
    mayChange: () => session.mayChange(),
    onTreeChanged: writes.treeChanged,
    pictures: {
      images: repositories.images,
      library() {
        const { id = '', images, logoLibrary } = session.snapshot()
        return { id, images, logoLibrary }
      },
      take: (pictures: readonly ImageEntry[]) => session.setImageLibrary((held) => [...held, ...pictures]),
    },
  }
  const writeIn = useWriteIn(open)
  async function typeScope(path: string, unitTypeId: string, origin?: typeof BY_AGENT): Promise<ScopeTyped> {
    if (path !== scope) {
      const command = { type: 'scope.describe', patch: typedByUnitType(unitTypeId), ...given({ origin }) }
      return writeIn(path, (read) => (read.unitTypeId === unitTypeId ? undefined : [command]))
    }
    if (session.currentUnitType() === unitTypeId) return { ok: false, reason: 'unchanged' }
    if (!session.mayChange()) return { ok: false, reason: 'readOnly' }
    // From beside the session, the open scope would take it for somebody else's change.
    session.setUnitType(unitTypeId)
    try {
      await save()
    } catch {
      // The saving tells the person itself, and tries again.
      return { ok: true, unsaved: true }
    }
    writes.treeChanged()
    return { ok: true }
  }
  const landInScopes = useLandInScopes({ ...open, origin: BY_AGENT })
  return {
    /** Of the analysis of several scopes. */
    landAnalysis: useLandAnalysis(open),
    agentLandAnalysis: useLandAnalysis({ ...open, origin: BY_AGENT }),
    /** Of several scopes, by commands: who holds which role, where a unit stands, what a line joins. */
    landInScopes: useLandInScopes({ ...open, manages: people.manages }),
    agentLandInScopes: (steps: Parameters<typeof landInScopes>[0]) =>
      landInScopes(steps, 'unitDelete.barrier'),
    /** To be called before texts go to other scopes by commands: given what is written there, by path. */
    async bringPictures(written: ReadonlyMap<string, unknown>): Promise<void> {
      // What goes to a scope that may only be read is refused when it lands.
      if (![...written.keys()].every(writable)) return
      const read = await readScopes(repositories.scopes, [...written.keys()])
      await bringPictures(
        open,
        read.flatMap((each) => each ?? []),
        written,
      )
    },
    /** Of one other scope, by commands. */
    writeIn,
    /** Lets a scope, the open one too, say that it is of a unit type. */
    typeScope,
  }
}

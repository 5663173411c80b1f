import type { Command } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeCommands } from '#renderer/model/repositories/landInScopes.ts'
import { standInFor } from '#renderer/model/treeIndex/standInFor.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'

import { hostCommands, type LineMaking, usesCommands, wayBack } from './lineCommands.ts'

/** How a press on a technology landscape went. With neither, nothing was to be written, or the person was told why not. */
export interface LineWritten {
  /** Why another scope did not take it, in words. */
  readonly refused?: string
  /** Takes it back in every scope that was written. */
  undo?(): void
}

type Change = (model: Model) => readonly Command[]
type Steps = ReadonlyMap<string, ScopeCommands>

/** What an application uses and runs on, written where the application is kept. */
export function useLineWrites({ asOf }: Pick<StoredDiagram, 'asOf'>) {
  const { landInScopes } = useWritesAcross()
  const nameOfScope = useScopeNames()
  const { ids } = useScopeSession()
  const here = useScopeUp()
  const { services, todayDay, tree } = useParts()
  const make: LineMaking = {
    newId: () => ids.connection(),
    standInFor: (id) => standInFor(tree.index, id),
    day: asOf ?? todayDay,
  }

  async function land(changes: ReadonlyMap<string, Change>): Promise<LineWritten> {
    // A change is asked for anew when its scope has moved on; the last one asked for is the one that landed.
    const back = new Map<string, readonly Command[]>()
    const noting = ([path, change]: readonly [string, Change]) => {
      const noted: ScopeCommands = (model) => {
        const commands = change(model)
        back.set(path, wayBack(model, commands))
        return commands
      }
      return [path, noted] as const
    }
    const answer = await tried(new Map(Array.from(changes, noting)))
    return answer.landed ? { undo: () => void takeBack(back) } : answer
  }

  async function takeBack(back: Steps): Promise<void> {
    const { refused } = await tried(back)
    if (refused !== undefined) services.toasts.notify(refused, 'warning')
  }

  async function tried(steps: Steps): Promise<{ readonly landed?: true; readonly refused?: string }> {
    try {
      const answer = await landInScopes(steps)
      if (answer.ok) return { landed: true }
      // The session has told that nothing may be changed.
      const why =
        answer.reason === 'readOnly' ? undefined : refusalWords(answer, { s: services.s, nameOfScope })
      return why === undefined ? {} : { refused: why }
    } catch (cause) {
      services.failed('landscape.write', cause, 'common.pick.notWritten')
      return {}
    }
  }

  const keeperOf = (application: string) => tree.index.lookup(application)?.master ?? here
  return {
    setUse(application: string, target: string, on: boolean): Promise<LineWritten> {
      const change: Change = (model) => usesCommands(model, make, { application, target, on })
      const changes = new Map([[keeperOf(application), change]])
      // The open scope may say it of an application that another one keeps.
      if (!on) changes.set(here, change)
      return land(changes)
    },
    setHost: (application: string, platform?: string): Promise<LineWritten> =>
      land(
        new Map([[keeperOf(application), (model) => hostCommands(model, make, { application, platform })]]),
      ),
  }
}

import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { RECORD_LIST_NAMES } from '#renderer/model/kinds/recordLists.ts'
import { type Model, recordsIn, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type IdPolicy, keyFor } from '#renderer/model/lists/ids.ts'

import { fingerprint } from '../paging/cursor.ts'
import type { AgentSession } from '../session/agentSession.ts'

/** A copy of the open scope on which a script tries its changes. Nothing of it is stored or shown. */
export function trialOf(session: AgentSession, script: string) {
  const base = session.revision()
  const before = session.indexed()
  const commands: Command[] = []
  let model = before
  let activeDiagramId: string | undefined

  const view = (onLanded: () => void): AgentSession => {
    const {
      addImage: _addImage,
      landAnalysis: _landAnalysis,
      followScopeTypes: _followScopeTypes,
      landInScopes: _landInScopes,
      renderer: _renderer,
      undoRun: _undoRun,
      ...rest
    } = session
    return {
      ...rest,
      ...ids,
      inScript: true,
      indexed: () => model,
      activeDiagramId: () => activeDiagramId ?? session.activeDiagramId(),
      // Nothing lands before the end, so that each call is held to where the script began.
      revision: () => base,
      dispatch(command, options) {
        const answer = apply(model, command, { guarded: true })
        if (!answer.ok) return undefined
        model = answer.model
        commands.push(command)
        activeDiagramId = options?.activeDiagramId ?? activeDiagramId
        onLanded()
        return storedForm(model)
      },
      undo: () => {},
      save: () => Promise.reject(new Error('a trial saves nothing')),
    }
  }
  const seed = fingerprint([script, session.scope, base].join('\n'))
  const ids = trialIds(seed, (id) => isHeld(model, id) || session.tree.index().takenIds().has(id))

  return {
    scope: session.scope,
    base,
    before,
    /** The scope as a tool is to see it, which hears when its own change has landed on the copy. */
    view,
    commands: (): readonly Command[] => commands,
    model: () => model,
    activeDiagramId: () => activeDiagramId,
  }
}

function isHeld(model: Model, id: string): boolean {
  return RECORD_LIST_NAMES.some((list) => recordsIn(model, list).by.has(id))
}

/** The same script tried again over the same scope is to give its records the same ids. */
function trialIds(seed: string, isTaken: (id: string) => boolean): Pick<AgentSession, 'ids' | 'makeId'> {
  const handedOut = new Set<string>()
  let count = 0
  const free = (made: () => string): string => {
    let id = made()
    while (handedOut.has(id) || isTaken(id)) id = made()
    handedOut.add(id)
    return id
  }
  const next = () => (count += 1)
  const ids: IdPolicy = {
    element(name) {
      const wanted = keyFor(name)
      let number = 0
      return free(() => ((number += 1) === 1 ? wanted : `${wanted}-${number}`))
    },
    connection: () => free(() => `c#${next()}-${seed}`),
    refresh: () => {},
  }
  return { ids, makeId: (prefix) => free(() => `${prefix}-${fingerprint(`${seed}\n${next()}`)}`) }
}

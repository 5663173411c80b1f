import { use, useMemo } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import { checkMarksHere } from '#renderer/model/findings/checkMarks.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useWriteIn } from '#renderer/shell/writing/useWriteIn.ts'

import { type CheckMarking, checkMarking } from './checkMarking.ts'

/** For screens inside an open scope, and for pages of the organisation, which may stand over one. */
export function useCheckMarking(): CheckMarking {
  const { scopes } = useShell().repositories
  const { services, todayDay: today, tree, writable, writes } = useParts()
  const { failed, s, toasts } = services
  const { notify } = toasts
  const { treeChanged } = writes
  const { index } = tree
  const frame = useFrameStore()
  const scope = useFrame(frame, 'session')?.scope
  const live = use(ScopeSessionContext)?.model
  const writeIn = useWriteIn({ scopes, writable, onTreeChanged: treeChanged })

  return useMemo(() => {
    const openNow = () => frame.get().session
    return checkMarking({
      index,
      marks: live && scope !== undefined ? checkMarksHere(index, scope, live) : index.checkMarks(),
      today,
      open() {
        const session = openNow()
        if (!session || live) return session
        return {
          scope: session.scope,
          indexed: session.indexed,
          dispatch(command: Command) {
            const model = session.dispatch(command)
            // A page over the scope reads what is stored. A save that fails tells of itself.
            if (model !== undefined) session.save().then(treeChanged, () => undefined)
            return model
          },
        }
      },
      writable(path) {
        const session = openNow()
        return session?.scope === path ? session.blocked?.() === undefined : writable(path)
      },
      writeIn: (path, change) =>
        writeIn(path, change).catch((cause: unknown) => {
          failed('checks.write', cause, 'common.pick.notWritten')
          return { ok: false, reason: 'unchanged' }
        }),
      onRefused: (key) => notify(s(key), 'error'),
    })
  }, [frame, index, scope, live, today, writable, writeIn, treeChanged, failed, notify, s])
}

import { useState } from 'react'

import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { isAbove, isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { toArrays } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeCommands } from '#renderer/model/repositories/landInScopes.ts'
import {
  type Gesture,
  type GesturePlan,
  type GestureRequest,
  planGesture,
  writeCommand,
} from '#renderer/model/repositories/scopeGestures.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import type { WritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'

type Asked = Omit<GestureRequest, 'scope'>

export interface ScopeGestures {
  /** The ways in which the definition of an element can change its scope. */
  offers(id: string): readonly Gesture[]
  /** The scopes that it can go to. */
  targets(gesture: Gesture): readonly string[]
  readonly choice?: GestureChoice | undefined
  choose(id: string): void
  /** Does what changes this scope alone, and asks before it writes another. */
  ask(request: Asked): Promise<void>
  confirm(): Promise<void>
  close(): void
  /** A move is being written. */
  readonly busy: boolean
}

type GestureChoice =
  | { readonly kind: 'choosing'; readonly id: string; readonly name: string }
  | { readonly kind: 'confirming'; readonly asked: Asked; readonly plan: GesturePlan }

/** Moves the definitions of elements between scopes. A question stays up until its move has landed. */
export function useGestures(
  scope: string,
  session: Pick<ModelSession, 'indexed' | 'mayChange' | 'readOnly'>,
  { bringPictures, landInScopes }: Pick<WritesAcross, 'bringPictures' | 'landInScopes'>,
): ScopeGestures {
  const nameOfScope = useScopeNames()
  const { moves, services, tree } = useParts()
  const { index, models } = tree
  const { failed, s, toasts } = services
  const { notify } = toasts
  const [choice, setChoice] = useState<GestureChoice>()
  const [busy, setBusy] = useState(false)

  const targets = (gesture: Gesture) =>
    index.scopes().filter((path) => {
      if (path === scope) return false
      if (gesture === 'promote') return isAbove(path, scope)
      return gesture !== 'demote' || isScopeBelow(path, scope)
    })

  /** Nothing where it cannot be, which the person has been told. */
  const planned = (asked: Asked): GesturePlan | undefined => {
    if (!session.mayChange()) return undefined
    const plan = planGesture({ request: { ...asked, scope }, model: session.indexed(), index, models })
    if (!('refused' in plan)) return plan
    notify(s(plan.refused, { scope: plan.scope === undefined ? '' : nameOfScope(plan.scope) }), 'warning')
    return undefined
  }

  const run = async (id: string, { gesture, writes, command, name, owner }: GesturePlan) => {
    const there = { name, scope: nameOfScope(owner) }
    const steps = new Map<string, ScopeCommands>(
      writes.map((write) => [write.path, (model) => [writeCommand(toArrays(model), write)]]),
    )
    setBusy(true)
    try {
      await bringPictures(new Map(writes.map(({ path, element }) => [path, element])))
      const landed = await landInScopes(steps.set(scope, [command]), 'gesture.barrier')
      const refused = refusalWords(landed, { s, nameOfScope })
      if (refused !== undefined) return notify(refused, 'warning')
      setChoice(undefined)
      notify(s(gesture === 'link' ? 'gesture.linked' : 'gesture.moved', there), 'success', {
        label: s('standIn.open', there),
        onClick: () => moves.go({ scope: owner, page: 'element', id }),
      })
    } catch (cause) {
      failed('gesture.write', cause, 'gesture.writeFailed')
    } finally {
      setBusy(false)
    }
  }

  return {
    targets,
    offers(id) {
      const element = session.indexed().elements.get(id)
      if (!element || isStandIn(element) || session.readOnly) return []
      const { master, conflict = [], declarations = [] } = index.lookup(id) ?? {}
      const keepers = [...(conflict.length > 0 ? conflict : [master]), ...declarations]
      const isElsewhere = keepers.some((path) => path !== undefined && path !== scope)
      const link: readonly Gesture[] = isElsewhere ? ['link'] : []
      if (master !== undefined && master !== scope) return link
      const moving = ['promote', 'demote', 'transfer'] as const
      return [...link, ...moving.filter((gesture) => targets(gesture).length > 0)]
    },
    choice,
    choose(id) {
      const element = session.indexed().elements.get(id)
      if (element) setChoice({ kind: 'choosing', id, name: element.name })
    },
    async ask(asked) {
      const plan = planned(asked)
      if (plan?.barrier) setChoice({ kind: 'confirming', asked, plan })
      else if (plan) await run(asked.id, plan)
    },
    async confirm() {
      if (choice?.kind !== 'confirming') return
      // An agent may have changed it since the question came up.
      const plan = planned(choice.asked)
      if (plan) await run(choice.asked.id, plan)
    },
    close: () => setChoice(undefined),
    busy,
  }
}

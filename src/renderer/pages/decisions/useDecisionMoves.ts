import { useMemo } from 'react'

import {
  type DecisionPatch,
  nextAdrNumber,
  removeAdr,
  updateAdr,
} from '#renderer/model/decisions/decisions.ts'
import { isAdrLocked } from '#renderer/model/decisions/decisionStatus.ts'
import { type MoveSaid, setAdrStatus } from '#renderer/model/decisions/setAdrStatus.ts'
import type { Decision, DecisionStatus } from '#renderer/model/kinds/decision.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { changeDecisions } from './changeDecisions.ts'

type Decisions = readonly Decision[]

/** What a person wrote, laid over the decision as it stands; nothing where they are to look again first. */
export type WrittenOver = (now: Decision) => DecisionPatch | undefined

export type DecisionMoves = ReturnType<typeof useDecisionMoves>

/** Everything that a person changes of a decision. Each answers whether it landed. */
export function useDecisionMoves() {
  const { dispatch, indexed } = useScopeSession()
  const { todayDay: today } = useParts()
  const { nameOf } = usePersonNames()
  return useMemo(() => {
    const change = (to: (held: Decisions) => Decisions | undefined) =>
      changeDecisions({ dispatch, indexed }, to)
    const moved = (held: Decisions, next: Decisions) => (next === held ? undefined : next)
    return {
      /** Its number is settled only now: others may have written one meanwhile. */
      create: (begun: Decision, written: WrittenOver) =>
        change((held) => {
          const decision = { ...begun, number: nextAdrNumber(held) }
          const patch = written(decision)
          return patch && updateAdr([...held, decision], decision.id, patch, nameOf)
        }),
      write: (id: string, written: WrittenOver) =>
        change((held) => {
          const now = held.find((each) => each.id === id)
          const patch = now && !isAdrLocked(now) ? written(now) : undefined
          return patch && updateAdr(held, id, patch, nameOf)
        }),
      move: (id: string, to: DecisionStatus, said?: MoveSaid) =>
        change((held) => {
          const next = moved(held, setAdrStatus(held, id, to, today, said))
          // It is in force before what it replaces ends.
          return next && to === 'accepted'
            ? next.toSorted((one, other) => Number(other.id === id) - Number(one.id === id))
            : next
        }),
      remove: (id: string) => change((held) => moved(held, removeAdr(held, id))),
    }
  }, [dispatch, indexed, today, nameOf])
}

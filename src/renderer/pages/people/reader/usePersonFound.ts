import { useEffect, useState } from 'react'

import type { Mention } from '#renderer/model/treeIndex/mentionsIn.ts'
import type { PointsAtPerson } from '#renderer/model/treeIndex/pointsAtPerson.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** Not all scopes would read, so nobody can say. */
export const UNREAD = 'unread'

/** What names a person in any scope; nothing until that is known. */
export function usePointsAt(id: string): PointsAtPerson | typeof UNREAD | undefined {
  const { pointsAt, people } = useParts().people
  return useSettledAnswer(pointsAt, id, people)
}

/** The records whose texts hold a name; nothing until they are known, and for somebody without a name. */
export function useMentions(name: string | undefined): readonly Mention[] | typeof UNREAD | undefined {
  const { mentionsOf, people } = useParts().people
  return useSettledAnswer(mentionsOf, name, people)
}

/** Whoever steps through the list with the arrow keys asks only where they stop. */
const SETTLED_MS = 300

/** An answer for another person, or from before the register changed, is none. */
function useSettledAnswer<Answer>(
  ask: (about: string) => Promise<Answer>,
  about: string | undefined,
  register: unknown,
): Answer | typeof UNREAD | undefined {
  const [answered, setAnswered] = useState<{
    ask: unknown
    about: string
    register: unknown
    answer: Answer | typeof UNREAD
  }>()
  useEffect(() => {
    if (about === undefined) return
    let isWanted = true
    const land = (answer: Answer | typeof UNREAD) => {
      if (isWanted) setAnswered({ ask, about, register, answer })
    }
    const timer = setTimeout(() => void ask(about).then(land, () => land(UNREAD)), SETTLED_MS)
    return () => {
      isWanted = false
      clearTimeout(timer)
    }
  }, [ask, about, register])
  const isCurrent = answered?.ask === ask && answered.about === about && answered.register === register
  return isCurrent ? answered.answer : undefined
}

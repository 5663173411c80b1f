import { useEffect, useState } from 'react'

import type { Mention } from '#renderer/model/treeIndex/mentionsIn.ts'
import type { PointsAtPerson } from '#renderer/model/treeIndex/pointsAtPerson.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

const NOTHING: PointsAtPerson = { pointers: [], byRule: [], comments: [], lines: [] }
const NO_MENTIONS: readonly Mention[] = []

/** What names a person in any scope; nothing until that is known. */
export function usePointsAt(id: string): PointsAtPerson | undefined {
  const { pointsAt, people } = useParts().people
  return useAnswer(pointsAt, id, people, NOTHING)
}

/** The records whose texts hold a name; nothing until they are known, and for somebody without a name. */
export function useMentions(name: string | undefined): readonly Mention[] | undefined {
  const { mentionsOf, people } = useParts().people
  return useAnswer(mentionsOf, name, people, NO_MENTIONS)
}

/** Whoever steps through the list with the arrow keys asks only where they stop. */
const SETTLED_MS = 300

/** An answer for another person, or from before the register changed, is none. */
function useAnswer<Answer>(
  ask: (about: string) => Promise<Answer>,
  about: string | undefined,
  register: unknown,
  unanswered: Answer,
): Answer | undefined {
  const [answered, setAnswered] = useState<{
    ask: unknown
    about: string
    register: unknown
    answer: Answer
  }>()
  useEffect(() => {
    if (about === undefined) return
    let isWanted = true
    const land = (answer: Answer) => {
      if (isWanted) setAnswered({ ask, about, register, answer })
    }
    const timer = setTimeout(() => void ask(about).then(land, () => land(unanswered)), SETTLED_MS)
    return () => {
      isWanted = false
      clearTimeout(timer)
    }
  }, [ask, about, register, unanswered])
  const isCurrent = answered?.ask === ask && answered.about === about && answered.register === register
  return isCurrent ? answered.answer : undefined
}

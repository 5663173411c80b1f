import { useEffect, useState } from 'react'

interface Answered<Answer> {
  /** The newest that could be read. */
  readonly answer?: Answer | undefined
  /** Whether the last reading brought nothing. */
  readonly isFailed: boolean
}

/** Asks a server while its caller is drawn, and again on demand. It has to be the same question each time. */
export function useAnswered<Answer>(ask: () => Promise<Answer | undefined>) {
  const [answered, setAnswered] = useState<Answered<Answer>>({ isFailed: false })
  const [turn, setTurn] = useState(0)
  useEffect(() => {
    let isHere = true
    void ask().then((answer) => {
      if (!isHere) return
      setAnswered((last) =>
        answer === undefined ? { ...last, isFailed: true } : { answer, isFailed: false },
      )
    })
    return () => {
      isHere = false
    }
  }, [ask, turn])
  return { ...answered, again: () => setTurn((turns) => turns + 1) }
}

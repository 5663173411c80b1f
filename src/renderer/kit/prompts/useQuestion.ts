import { useCallback, useEffect, useRef, useState } from 'react'

/**
 * A question that its asker waits for. One is open at a time: a newer one answers the older with nothing,
 * and so does the screen when it goes.
 */
export function useQuestion<Question, Answer>() {
  const [asked, setAsked] = useState<{ question: Question; key: number }>()
  const waiting = useRef<(answer?: Answer) => void>(undefined)
  const count = useRef(0)

  const answer = useCallback((given?: Answer) => {
    waiting.current?.(given)
    waiting.current = undefined
    setAsked(undefined)
  }, [])
  const ask = useCallback(
    (question: Question) => {
      answer()
      return new Promise<Answer | undefined>((settle) => {
        waiting.current = settle
        setAsked({ question, key: ++count.current })
      })
    },
    [answer],
  )
  useEffect(() => () => answer(), [answer])

  return { asked, ask, answer }
}

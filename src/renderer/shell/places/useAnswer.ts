import { useEffect, useState } from 'react'

/** What a read answers: asked again for each new function, and nothing while that is under way or where it failed. */
export function useAnswer<Answer>(read: (() => Promise<Answer>) | undefined): {
  readonly answer: Answer | undefined
  readonly asking: boolean
} {
  const [held, setHeld] = useState<{ readonly of: typeof read; readonly answer?: Answer }>()
  useEffect(() => {
    if (!read) return undefined
    let isWanted = true
    const take = (answer: { readonly answer?: Answer }) => {
      if (isWanted) setHeld({ of: read, ...answer })
    }
    read().then(
      (answer) => take({ answer }),
      () => take({}),
    )
    return () => {
      isWanted = false
    }
  }, [read])

  const isAnswered = held?.of === read
  return { answer: isAnswered ? held?.answer : undefined, asking: read !== undefined && !isAnswered }
}

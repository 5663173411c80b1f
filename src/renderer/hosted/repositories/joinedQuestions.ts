/** Questions on their way to the server, so that readers who ask the same at the same time share one answer. */
export function joinedQuestions<Answer>() {
  const asking = new Map<string, { readonly as: string; readonly answer: Promise<Answer> }>()
  return {
    /** Asks, unless the same question is out and nothing was heard since that would change its answer: `as` tells. */
    ask(key: string, as: string, question: () => Promise<Answer>): Promise<Answer> {
      const out = asking.get(key)
      if (out?.as === as) return out.answer
      const answer = question().finally(() => {
        if (asking.get(key)?.answer === answer) asking.delete(key)
      })
      asking.set(key, { as, answer })
      return answer
    },
    /** Ends with all that is out now, however it goes. */
    async settled(): Promise<void> {
      await Promise.allSettled([...asking.values()].map(({ answer }) => answer))
    },
  }
}

/** Has pieces of work follow one another, whether the one before has landed or failed. Answers what each answers. */
export type OneByOne = <Answer>(work: () => Promise<Answer>) => Promise<Answer>

export function oneByOne(): OneByOne {
  let last: Promise<unknown> = Promise.resolve()
  return (work) => {
    const turn = last.then(work)
    last = turn.catch(() => {})
    return turn
  }
}

const last = new Map<string, Promise<unknown>>()

/** Runs work on a file when all earlier work on it has ended, well or badly, so that each reads what the last wrote. */
export function inTurn<Answer>(file: string, work: () => Promise<Answer>): Promise<Answer> {
  const turn = (last.get(file) ?? Promise.resolve()).then(work, work)
  last.set(file, turn)
  const leave = () => {
    if (last.get(file) === turn) last.delete(file)
  }
  turn.then(leave, leave)
  return turn
}

/** Those who want to be told. One that leaves while all are told does not disturb the others. */
export interface Listeners<Told = void> {
  /** Answers how to leave. */
  add(listener: (told: Told) => void): () => void
  tell(told: Told): void
  any(): boolean
}

export function listeners<Told = void>(): Listeners<Told> {
  const all = new Set<(told: Told) => void>()
  return {
    add(listener) {
      all.add(listener)
      return () => void all.delete(listener)
    },
    tell(told) {
      for (const listener of new Set(all)) listener(told)
    },
    any: () => all.size > 0,
  }
}

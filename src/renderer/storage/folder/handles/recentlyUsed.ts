/** A map that holds no more than so many entries and lets go of the one that was longest not used. */
export class Lru<Key, Value> {
  readonly #size: number
  /** The least recently used first. */
  readonly #held = new Map<Key, Value>()

  constructor(size: number) {
    this.#size = size
  }

  /** Asking this is no use of the entry. */
  has(key: Key): boolean {
    return this.#held.has(key)
  }

  get(key: Key): Value | undefined {
    const value = this.#held.get(key)
    if (this.#held.delete(key)) this.#held.set(key, value!)
    return value
  }

  set(key: Key, value: Value): void {
    this.#held.delete(key)
    this.#held.set(key, value)
    for (const oldest of this.#held.keys()) {
      if (this.#held.size <= this.#size) return
      this.#held.delete(oldest)
    }
  }
}

/** A map that forgets what was asked for longest ago. */
export interface Remembering<Key, Value> {
  readonly size: number
  get(key: Key): Value | undefined
  set(key: Key, value: Value): void
}

export function remembering<Key, Value>(limit: number): Remembering<Key, Value> {
  const held = new Map<Key, Value>()

  function set(key: Key, value: Value): void {
    // A map keeps the order in which its keys came, so the key is put in anew.
    held.delete(key)
    held.set(key, value)
    for (const oldest of held.keys()) {
      if (held.size <= limit) break
      held.delete(oldest)
    }
  }

  return {
    get size() {
      return held.size
    },
    get(key) {
      const value = held.get(key)
      if (value !== undefined) set(key, value)
      return value
    },
    set,
  }
}

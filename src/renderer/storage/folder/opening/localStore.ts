import type { LocalStore } from './folderOpening.ts'

/** Remembers for as long as the page lives. */
export function storeInMemory<Value>(value?: Value): LocalStore<Value> {
  let held = value
  return {
    read: async () => held,
    write: async (next) => void (held = next),
  }
}

import type { Secrets } from '#desktop/secrets.ts'

/** A store for passwords that holds these, for as long as one test runs. */
export function keptSecrets(kept: Record<string, string> = {}): Secrets {
  const secrets = new Map(Object.entries(kept))
  return {
    read: async (name) => secrets.get(name),
    write: async (name, value) => secrets.set(name, value).has(name),
    remove: async (name) => void secrets.delete(name),
  }
}

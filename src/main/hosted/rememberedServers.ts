import { readFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'

import { recordOf } from '#shared/files/jsonRecord.ts'

import { inTurn } from '../files/inTurn.ts'
import { presentJson } from '../files/json.ts'
import { writeWhole } from '../files/writeWhole.ts'

const RECENT_SERVERS = 5

export interface Servers {
  /** The one to connect to at the next start. */
  readonly origin?: string
  /** The newest first. */
  readonly recent: readonly string[]
}

/** The servers that a person has used on this machine. */
export class RememberedServers {
  readonly #file: string

  constructor(folder: string) {
    this.#file = join(folder, 'server.json')
  }

  /** Read before the first window opens, since its page can reach only what is known by then. */
  atStart(): Servers {
    try {
      return serversFrom(JSON.parse(readFileSync(this.#file, 'utf8')))
    } catch {
      return { recent: [] }
    }
  }

  read(): Promise<Servers> {
    return this.#change((servers) => servers)
  }

  remember(origin: string): Promise<Servers> {
    return this.#change(({ recent }) => ({ origin, recent: firstOf([origin, ...recent]) }))
  }

  forget(): Promise<Servers> {
    return this.#change(({ recent }) => ({ recent }))
  }

  drop(dropped: string): Promise<Servers> {
    return this.#change((servers) => {
      const { origin, recent } = servers
      if (origin !== dropped && !recent.includes(dropped)) return servers
      const others = recent.filter((each) => each !== dropped)
      return { ...(origin !== undefined && origin !== dropped && { origin }), recent: others }
    })
  }

  #change(change: (servers: Servers) => Servers): Promise<Servers> {
    return inTurn(this.#file, async () => {
      const before = serversFrom(await presentJson(this.#file))
      const after = change(before)
      if (after === before) return before
      if (after.origin === undefined && after.recent.length === 0) await rm(this.#file, { force: true })
      else await writeWhole(this.#file, JSON.stringify(after), { mode: 0o600 })
      return after
    })
  }
}

function serversFrom(value: unknown): Servers {
  const { origin, recent } = recordOf(value)
  const named = typeof origin === 'string' ? { origin } : {}
  const listed = Array.isArray(recent)
    ? recent.filter((each) => typeof each === 'string')
    : Object.values(named)
  return { ...named, recent: firstOf(listed) }
}

const firstOf = (origins: readonly string[]) => [...new Set(origins)].slice(0, RECENT_SERVERS)

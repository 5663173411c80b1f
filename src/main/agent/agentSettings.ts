import { randomBytes } from 'node:crypto'
import { join } from 'node:path'

import type { Secrets } from '#desktop/secrets.ts'
import { type AgentMode, isAgentMode } from '#shared/agentTools/agentModes.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'

import { readJson } from '../files/json.ts'
import { writeWhole } from '../files/writeWhole.ts'

const SETTINGS_FILE = 'mcp.json'
const TOKEN_ENTRY = 'agent-token'
const SHORTEST_TOKEN = 16

export interface AgentSettings {
  readonly enabled: boolean
  readonly mode?: AgentMode
  /** Absent: any that is free. */
  readonly port?: number
  readonly token?: string
}

/** Whatever a file says, the settings that follow from it. */
function readAgentSettings(value: unknown): AgentSettings {
  const { enabled, mode, port, token } = recordOf(value)
  const isPort = typeof port === 'number' && Number.isInteger(port) && port > 0 && port < 65_536
  return {
    enabled: enabled === true,
    ...(isAgentMode(mode) && { mode }),
    ...(isPort && { port }),
    ...(isToken(token) && { token }),
  }
}

export function mintToken(): string {
  return randomBytes(24).toString('hex')
}

export interface KeptAgentSettings {
  read(): Promise<AgentSettings>
  /** Answers whether the token is there at the next start. */
  save(settings: AgentSettings): Promise<boolean>
}

/** Keeps the settings in a file, and the token in the system's own store for passwords. */
export function keptAgentSettings(
  userData: string,
  secrets: Secrets,
  log: (line: string) => void,
): KeptAgentSettings {
  const file = join(userData, SETTINGS_FILE)

  async function save({ token, ...settings }: AgentSettings) {
    try {
      const isKept = token !== undefined && (await secrets.write(TOKEN_ENTRY, token))
      if (token === undefined) await secrets.remove(TOKEN_ENTRY)
      await writeWhole(file, `${JSON.stringify(settings, undefined, 2)}\n`, { mode: 0o600 })
      return isKept
    } catch (cause) {
      log(`could not save ${SETTINGS_FILE}: ${String(cause)}`)
      return false
    }
  }

  return {
    save,
    async read() {
      const stored = await readJson(file)
      // The system may ask the person before it opens its store, so only who uses agents is asked.
      if (stored === undefined) return { enabled: false }
      const { token: inFile, ...settings } = readAgentSettings(stored)
      const kept = await secrets.read(TOKEN_ENTRY)
      const read = { ...settings, ...given({ token: isToken(kept) ? kept : inFile }) }
      // An earlier version kept it in the file, where it has no place.
      if (inFile !== undefined) await save(read)
      return read
    },
  }
}

function isToken(value: unknown): value is string {
  return typeof value === 'string' && value.length >= SHORTEST_TOKEN
}

import type { SettingsOwner, SettingsRepository } from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { type AskedServer, ask } from '../copy/ask.ts'
import { HOSTED_REPOSITORY } from './hostedScopes.ts'

export function hostedSettings(connection: AskedServer): SettingsRepository {
  const route = (of: SettingsOwner) => `/api/settings?${new URLSearchParams({ ...of }).toString()}`
  return {
    id: HOSTED_REPOSITORY,
    read: async (of) => recordOf((await ask(connection, 'GET', route(of))).body),
    write: async (of, patch) => recordOf((await ask(connection, 'PATCH', route(of), { json: patch })).body),
  }
}

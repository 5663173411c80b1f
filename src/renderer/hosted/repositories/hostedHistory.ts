import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import type { HistoryRepository, Labelled, UnreadContent } from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'

import { type AskedServer, ask } from '../copy/ask.ts'
import { entryIn, readable, stateIn } from './answersRead.ts'
import { HOSTED_REPOSITORY } from './hostedScopes.ts'

const LABELLED: readonly Labelled[] = ['done', 'exists', 'gone', 'unnamed']

/** `elsewhere` is the word for an address that this person may not know. */
export function hostedHistory(
  connection: AskedServer,
  elsewhere: () => string,
): Required<Omit<HistoryRepository, 'movesSince'>> {
  const entries = (value: unknown) => listIn(value, (entry) => entryIn(entry, elsewhere))
  const at = (scope: string, entry: string) =>
    `/api/scope/${encodeURIComponent(scope)}/at/${encodeURIComponent(entry)}`

  return {
    id: HOSTED_REPOSITORY,
    async record(wanted) {
      const { body } = await ask(connection, 'POST', '/api/history/record', { json: wanted })
      return entries(body)
    },
    async entries(wanted) {
      const { body } = await ask(connection, 'POST', '/api/history/entries', { json: wanted })
      const page = recordOf(body)
      return given({ entries: entries(page.entries), next: textIn(page.next) })
    },
    async stateAt(scope, entry) {
      const { status, body } = await ask(connection, 'GET', at(scope, entry))
      return status === 404 ? undefined : readable(stateIn(body), 'scope')
    },
    async unreadAt(scope, entry) {
      const { status, body } = await ask(connection, 'GET', `${at(scope, entry)}/unread`)
      return status === 404 ? undefined : readable(unreadIn(body), 'content')
    },
    async label(scope, entry, name) {
      const question = { json: { name }, accept: [404] }
      const { status, body } = await ask(connection, 'POST', `${at(scope, entry)}/label`, question)
      if (status === 404) return 'gone'
      const { labelled } = recordOf(body)
      return readable(
        LABELLED.find((each) => each === labelled),
        'label',
      )
    },
  }
}

function unreadIn(body: unknown): UnreadContent | undefined {
  if (!isPlainRecord(body)) return undefined
  const { text, mediaType, extension } = body
  const isRead = [text, mediaType, extension].every((each) => typeof each === 'string')
  return isRead ? ({ text, mediaType, extension } as UnreadContent) : undefined
}

import { randomUUID } from 'node:crypto'

import type { TransactionalStore } from '#renderer/storage/transactions/transactionalStore.ts'
import { mayWriteAt } from '#shared/protocol/grants.ts'
import {
  ATTACHMENT_MAX_BYTES,
  ATTACHMENT_STATUS,
  type AttachmentRefusal,
  attachmentNameRefusal,
} from '#shared/protocol/serverRules.ts'

import type { Organisation } from '../organisation/organisation.ts'
import { forPerson, type RouteTable } from '../requests/routeTable.ts'

interface Attachment {
  readonly name: string
  readonly bytes: Uint8Array<ArrayBuffer>
}

const keyOf = (id: string) => `attachment ${id}`

/** Files that documents point at. */
export function attachmentRoutes(
  store: TransactionalStore,
  { headsFor }: Pick<Organisation, 'headsFor'>,
): RouteTable {
  return {
    'PUT /api/scopes/:scope.../attachments': forPerson(
      async ({ request, query, person, parts: [scope = ''] }) => {
        const name = query.get('name') ?? ''
        const bytes = new Uint8Array(await request.arrayBuffer())
        const refusals: readonly (AttachmentRefusal | false | undefined)[] = [
          !Object.hasOwn(headsFor(person).seq, scope) && 'attachment.scopeGone',
          !mayWriteAt(person, scope) && 'attachment.readOnly',
          attachmentNameRefusal(name),
          bytes.length === 0 && 'attachment.empty',
          bytes.length > ATTACHMENT_MAX_BYTES && 'attachment.tooLarge',
        ]
        const refusal = refusals.find((each) => typeof each === 'string')
        if (refusal) return new Response(null, { status: ATTACHMENT_STATUS[refusal] })

        const id = randomUUID()
        const kept: Attachment = { name, bytes }
        await store.transaction(['meta'], 'write', async (tx) => tx.put('meta', keyOf(id), kept))
        return Response.json({ added: { id } })
      },
    ),

    // Shown on this origin, a page among them could act as whoever opens it.
    'GET /api/attachments/:id': forPerson(async ({ parts: [id = ''] }) => {
      const read = store.transaction(['meta'], 'read', (tx) => tx.get('meta', keyOf(id)))
      const kept = (await read) as Attachment | undefined
      if (!kept) return new Response(null, { status: 404 })
      return new Response(kept.bytes, {
        headers: {
          'content-disposition': `attachment; filename*=UTF-8''${encodeURIComponent(kept.name)}`,
          'content-type': 'application/octet-stream',
          'x-content-type-options': 'nosniff',
        },
      })
    }),
  }
}

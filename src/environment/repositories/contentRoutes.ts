import type {
  EntriesWanted,
  RecordWanted,
  Settings,
  SettingsOwner,
} from '#renderer/model/repositories/repositories.ts'

import type { Asked, RouteTable } from '../requests/routeTable.ts'
import { changes, conditional, found, type RouteMaker, said } from './repositoryRoute.ts'

/** The index, the history, pictures and settings. */
export function contentRoutes({ reads, writes }: RouteMaker): RouteTable {
  return {
    'GET /api/index': reads(async ({ index }, { request, query }) => {
      const since = query.get('since')
      if (since !== null) return changes(await index.since(since), 'index.since')
      const read = await index.read()
      return conditional(request, read.revision, read)
    }),

    'POST /api/history/record': writes(async ({ history }, { request }) =>
      Response.json(await history.record(await said<RecordWanted>(request))),
    ),
    'POST /api/history/entries': reads(async ({ history }, { request }) =>
      Response.json(await history.entries(await said<EntriesWanted>(request))),
    ),
    'GET /api/scope/:id/at/:entry': reads(async ({ history }, { parts: [id = '', entry = ''] }) =>
      found(await history.stateAt(id, entry)),
    ),
    'GET /api/scope/:id/at/:entry/unread': reads(async ({ history }, { parts: [id = '', entry = ''] }) =>
      found(await history.unreadAt?.(id, entry)),
    ),
    'POST /api/scope/:id/at/:entry/label': writes(
      async ({ history }, { request, parts: [id = '', entry = ''] }) => {
        const { name } = await said<{ readonly name: string }>(request)
        const labelled = await history.label(id, entry, name)
        return found(labelled === 'gone' ? undefined : { labelled })
      },
    ),

    'PUT /api/scope/:id/images': writes(async ({ images }, { request, query, parts: [id = ''] }) =>
      found(await images.put(id, query.get('name') ?? '', new Uint8Array(await request.arrayBuffer()))),
    ),
    'GET /api/scope/:id/images': reads(async ({ images }, { query, parts: [id = ''] }) => {
      const name = query.get('name')
      return found(
        name === null ? await images.list(id, query.get('folder') ?? '') : await images.find(id, name),
      )
    }),
    'GET /api/scope/:id/bytes/:hex': reads(async ({ images }, { parts: [id = '', hex = ''] }) => {
      const picture = await images.bytesAt(id, `sha256:${hex}`)
      if (!picture) return found(undefined)
      return new Response(picture.bytes.slice(), { headers: { 'content-type': picture.mediaType } })
    }),

    'GET /api/settings': reads(async ({ settings }, asked) =>
      Response.json(await settings.read(ownerIn(asked))),
    ),
    'PATCH /api/settings': writes(async ({ settings }, asked) =>
      Response.json(await settings.write(ownerIn(asked), await said<Settings>(asked.request))),
    ),
  }
}

function ownerIn({ query }: Asked): SettingsOwner {
  const [of, scope] = [query.get('of'), query.get('scope')]
  if (scope !== null) return { of: 'scope', scope }
  return { of: of === 'person' ? 'person' : 'organisation' }
}

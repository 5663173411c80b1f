import type {
  ImageRepository,
  PictureBytes,
  ScopeRepository,
} from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'

import { type AskedServer, ask } from '../copy/ask.ts'
import { imageIn, readable, refusalIn } from './answersRead.ts'
import { HOSTED_REPOSITORY } from './hostedScopes.ts'

export function hostedImages(
  connection: AskedServer,
  scopes: Pick<ScopeRepository, 'state'>,
): ImageRepository {
  const route = (scope: string, key: 'folder' | 'name', value: string) =>
    `/api/scope/${encodeURIComponent(scope)}/images?${key}=${encodeURIComponent(value)}`

  async function find(scope: string, name: string) {
    const { status, body } = await ask(connection, 'GET', route(scope, 'name', name))
    return status === 404 ? undefined : readable(imageIn(body), 'picture')
  }

  /** Asked for by their content, which never changes, so that the browser may keep them. */
  async function bytesAt(scope: string, contentAddress: string): Promise<PictureBytes | undefined> {
    const hex = contentAddress.replace(/^sha256:/, '')
    const asked = `/api/scope/${encodeURIComponent(scope)}/bytes/${encodeURIComponent(hex)}`
    const { status, response } = await ask(connection, 'GET', asked)
    if (status === 404) return undefined
    const type = response.headers.get('content-type')?.split(';')[0]?.trim() ?? ''
    return {
      // Bytes of any other type are never to be opened as a page.
      mediaType: type.startsWith('image/') ? type : 'application/octet-stream',
      bytes: new Uint8Array(await response.arrayBuffer()),
    }
  }

  return {
    id: HOSTED_REPOSITORY,
    async put(scope, name, bytes) {
      const question = { bytes: bytes.slice(), accept: [404] }
      const { status, body } = await ask(connection, 'PUT', route(scope, 'name', name), question)
      if (status === 404) return { refused: 'shell.scopeGone', scope }
      const contentAddress = textIn(recordOf(body).contentAddress)
      return refusalIn(body) ?? { contentAddress: readable(contentAddress, 'picture') }
    },
    async list(scope, folder) {
      const { body } = await ask(connection, 'GET', route(scope, 'folder', folder))
      const { images, imageFolders } = recordOf(body)
      return { images: listIn(images, imageIn), imageFolders: listIn(imageFolders, textIn) }
    },
    find,
    async bytes(scope, name) {
      const library = (await scopes.state(scope))?.images ?? []
      const entry = library.find((image) => image.name === name) ?? (await find(scope, name))
      const picture = entry && (await bytesAt(scope, entry.contentAddress))
      return picture && { ...picture, mediaType: entry.mediaType }
    },
    bytesAt,
  }
}

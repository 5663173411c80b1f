import { pictureMarkdown } from '#renderer/model/documents/imagesUsedIn.ts'
import { newPictureName } from '#renderer/model/pictures/newPictureFile.ts'
import {
  ALLOWED_TYPES,
  ImageError,
  imageReference,
  MAX_IMAGE_BYTES,
} from '#renderer/model/pictures/pictureNames.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { nameArgument } from '../calls/argumentReaders.ts'
import type { CallArguments } from '../calls/call.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { wrong } from '../writes/wrong.ts'

/** Puts a picture into the library of the open scope, where texts can show it. */
export async function uploadImage(
  args: CallArguments<'image.upload'>,
  session: AgentSession,
): Promise<AgentAnswer> {
  if (!session.addImage) return refused('agent.noScreen', 'no pictures are kept here')
  const name = nameArgument(args.name)
  if (typeof name !== 'string') return name
  const said = payloadIn(args)
  if ('refusal' in said) return said

  const { type, payload } = said
  const bytes = decodedSize(payload)
  if (bytes > MAX_IMAGE_BYTES) {
    return refused('agent.tooLarge', `${bytes} bytes; the most is ${MAX_IMAGE_BYTES}`)
  }
  try {
    const taken = session.images().map((image) => image.name)
    const file = newPictureName({ name, type, size: bytes }, taken)
    await session.addImage({ file, url: `data:${type};base64,${payload}` })
    const markdown = pictureMarkdown(file, name.replaceAll(/[[\]]/g, ''))
    return json({ file, reference: imageReference(file), markdown, bytes })
  } catch (cause) {
    if (cause instanceof ImageError) return wrong(reasonIn(cause, DEFAULT_TRANSLATE))
    throw cause
  }
}

const DATA_ADDRESS = /^data:([^,;]*)([^,]*),([^]*)$/i
const BASE64 = /^[a-z\d+/]*={0,2}$/i

function payloadIn({
  data,
  type: asked,
}: CallArguments<'image.upload'>): { readonly type: string; readonly payload: string } | AgentRefusal {
  const said = (data ?? '').trim()
  const [, mediaType, parameters = '', held = ''] = DATA_ADDRESS.exec(said) ?? []
  if (mediaType !== undefined && !/;base64$/i.test(parameters)) return wrong('the data: URL must be base64')
  const type = mediaType?.toLowerCase() ?? asked
  if (!type) return wrong('"type" is needed when the data is not a data: URL')
  const payload = mediaType === undefined ? said : held
  if (!payload || !BASE64.test(payload)) return wrong('"data" is not base64')
  if (Object.hasOwn(ALLOWED_TYPES, type)) return { type, payload }
  return wrong('type must be image/png, image/jpeg, image/svg+xml or image/webp')
}

/** Known before anything is decoded. */
function decodedSize(payload: string): number {
  const padding = payload.endsWith('==') ? 2 : payload.endsWith('=') ? 1 : 0
  return Math.floor((payload.length * 3) / 4) - padding
}

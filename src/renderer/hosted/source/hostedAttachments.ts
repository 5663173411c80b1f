import type { SourceAttachments } from '#renderer/shell/sources/providerParts.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { textIn } from '#shared/protocol/readFields.ts'
import {
  ATTACHMENT_MAX_BYTES,
  ATTACHMENT_STATUS,
  type AttachmentRefusal,
  attachmentNameRefusal,
  attachmentRoute,
  attachmentsRoute,
} from '#shared/protocol/serverRules.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { type AskedServer, ask } from '../copy/ask.ts'
import { readable } from '../repositories/answersRead.ts'

const REFUSALS = Object.keys(ATTACHMENT_STATUS) as AttachmentRefusal[]

const KEYS: Readonly<Record<AttachmentRefusal, string>> = {
  'attachment.badName': 'hosted.attachment.badName',
  'attachment.empty': 'hosted.attachment.empty',
  'attachment.executable': 'hosted.attachment.executable',
  'attachment.full': 'hosted.attachment.full',
  'attachment.noStore': 'hosted.attachment.noStore',
  'attachment.readOnly': 'hosted.attachment.readOnly',
  'attachment.scopeGone': 'hosted.attachment.scopeGone',
  'attachment.tooLarge': 'hosted.attachment.tooLarge',
}

/** Files that documents point at. The server hands them out as downloads only. */
export function hostedAttachments(connection: AskedServer, words: () => Translate): SourceAttachments {
  return {
    maxBytes: ATTACHMENT_MAX_BYTES,
    async add(file, scope) {
      const refused = (refusal: AttachmentRefusal) => ({
        refused: words()(KEYS[refusal], { file: file.name }),
      })
      const refusal = attachmentNameRefusal(file.name) ?? (file.size === 0 ? 'attachment.empty' : undefined)
      if (refusal) return refused(refusal)

      const route = `${attachmentsRoute(scope)}?name=${encodeURIComponent(file.name)}`
      const question = {
        bytes: new Uint8Array(await file.arrayBuffer()),
        accept: Object.values(ATTACHMENT_STATUS),
      }
      const { status, body } = await ask(connection, 'PUT', route, question)
      const said = REFUSALS.find((each) => ATTACHMENT_STATUS[each] === status)
      return said ? refused(said) : readable(textIn(recordOf(recordOf(body).added).id), 'attachment')
    },
    href: (id) => connection.origin + attachmentRoute(id),
  }
}

import { defaultUrlTransform } from 'react-markdown'

import { ATTACHMENT_SCHEME } from '#renderer/model/documents/attachmentText.ts'
import { ELEMENT_LINK_SCHEME } from '#renderer/model/documents/linkElementRefs.ts'
import { IMAGE_REFERENCE } from '#renderer/model/pictures/pictureNames.ts'
import { decoded } from '#shared/decoded.ts'

/** How the source of a picture names a view of the scope; its id follows. */
const VIEW_REFERENCE = 'view:'

const OWN_SCHEMES = new Map([
  ['href', [ELEMENT_LINK_SCHEME, ATTACHMENT_SCHEME]],
  ['src', [ELEMENT_LINK_SCHEME, IMAGE_REFERENCE, VIEW_REFERENCE]],
])

/** An address of a text as it may be drawn; empty where it could run something. */
export function urlTransform(address: string, attribute: string): string {
  const isOwn = OWN_SCHEMES.get(attribute)?.some((scheme) => address.startsWith(scheme))
  return isOwn ? address : defaultUrlTransform(address)
}

export type ViewSource = { readonly id: string } | { readonly missing: true }

/** The view that the source of a picture names; nothing where it names something else. */
export function viewOfSource(source = ''): ViewSource | undefined {
  const written = source.replace(/^<(.*)>$/, '$1')
  const target = decoded(written) ?? written
  if (!target.startsWith(VIEW_REFERENCE)) return undefined

  const id = target.slice(VIEW_REFERENCE.length)
  return id === '' || id.includes('/') ? { missing: true } : { id }
}

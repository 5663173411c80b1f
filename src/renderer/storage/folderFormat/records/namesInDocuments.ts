import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { IMAGE_REFERENCE, imageNameRefusal } from '#renderer/model/pictures/pictureNames.ts'
import { decoded } from '#shared/decoded.ts'

import { eachDocument } from './eachDocument.ts'

const PICTURE_TARGET = new RegExp(
  String.raw`(\]\(\s*|\]:\s*)(?:<${IMAGE_REFERENCE}([^<>\n]+)>|${IMAGE_REFERENCE}([^\s()<>]+))`,
  'g',
)

type NameOf = (picture: string) => string | undefined

/** The model with the pictures that its Markdown texts show under the names given; one without a name stays. */
export function namesInDocuments(model: StoredModel, nameOf: NameOf): StoredModel {
  return eachDocument(model, undefined, (markdown) => namesInText(markdown, nameOf))
}

export function namesInText(markdown: string, nameOf: NameOf): string {
  if (!markdown.includes(IMAGE_REFERENCE)) return markdown
  return markdown.replace(PICTURE_TARGET, (written, before: string, inBrackets?: string, bare?: string) => {
    const picture = inBrackets ?? bare ?? ''
    const name = nameOf(picture) ?? nameOf(decoded(picture) ?? picture)
    return name === undefined || name === picture ? written : `${before}${targetOf(name)}`
  })
}

/** A file in the folder may have a name that no library gives, such as one with blanks. */
function targetOf(name: string): string {
  return imageNameRefusal(name) ? `<${IMAGE_REFERENCE}${name}>` : `${IMAGE_REFERENCE}${name}`
}

import { decoded } from '#shared/decoded.ts'

import { onOneLine } from './onOneLine.ts'

/** How the address of a link names a file that the open source keeps; its id follows, percent-encoded. */
export const ATTACHMENT_SCHEME = 'attachment:'

export function attachmentMarkdown(id: string, words: string): string {
  return `[${linkWords(words)}](${ATTACHMENT_SCHEME}${encodeURIComponent(id)})`
}

/** Words as they stand between the brackets of a link, which they can neither close nor break off. */
export function linkWords(words: string): string {
  return onOneLine(words.replaceAll(/[\\[\]]/g, String.raw`\$&`))
}

/** The file that a link leads to; nothing where it leads elsewhere. */
export function attachmentOfHref(href: string | undefined): string | undefined {
  if (!href?.startsWith(ATTACHMENT_SCHEME)) return undefined
  return decoded(href.slice(ATTACHMENT_SCHEME.length)) || undefined
}

import { plainText } from './plainText.ts'

/** A Markdown text as the content of a file. */
export function markdownFile(markdown: string): string {
  return `${markdown.replaceAll(/\r\n?/g, '\n')}\n`
}

/** The Markdown text that a file holds. */
export function markdownBody(file: string): string {
  return plainText(file).replace(/\n$/, '')
}

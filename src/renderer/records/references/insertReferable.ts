import type { Referable } from '#renderer/model/references/referables.ts'

const ENDS_IN_WORDS = /[\p{L}\p{N}.!?;:,)]$/u
const BEGINS_WITH_WORD = /^[\p{L}\p{N}]/u

/** Puts a reference in place of a part of a text, apart from the words or the paragraphs around it. */
export function insertReferable(
  text: string,
  from: number,
  to: number,
  { markdown, block }: Pick<Referable, 'markdown' | 'block'>,
): { readonly text: string; readonly caret: number } {
  const head = text.slice(0, from)
  const tail = text.slice(to)
  if (block) {
    const before = head === '' ? '' : breaks(head.endsWith('\n\n'), head.endsWith('\n'))
    const after = breaks(tail.startsWith('\n\n'), tail.startsWith('\n'))
    const inserted = head + before + markdown + after
    return { text: inserted + tail, caret: inserted.length }
  }

  const inserted = `${head}${ENDS_IN_WORDS.test(head.slice(-2)) ? ' ' : ''}${markdown}`
  const after = BEGINS_WITH_WORD.test(tail.slice(0, 2)) ? ' ' : ''
  return { text: inserted + after + tail, caret: inserted.length }
}

/** What is missing to a blank line, where the text beside may hold two line breaks or one already. */
function breaks(two: boolean, one: boolean): string {
  if (two) return ''
  return one ? '\n' : '\n\n'
}

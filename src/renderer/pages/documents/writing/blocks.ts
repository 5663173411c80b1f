import { replaceSelection, type TextState } from './textState.ts'

/** Characters that tell in a snippet where the selection begins and ends once it is written. */
export const AT = '\u0001'
export const TO = '\u0002'

/** Writes a snippet over the selection as a paragraph of its own. */
export function insertBlock(state: TextState, snippet: string): TextState {
  const before = state.text.slice(0, state.start)
  const after = state.text.slice(state.end)
  return insertInline(state, breaksAfter(before) + snippet + breaksBefore(after))
}

function breaksAfter(text: string): string {
  if (text === '' || text.endsWith('\n\n')) return ''
  return text.endsWith('\n') ? '\n' : '\n\n'
}

function breaksBefore(text: string): string {
  if (text.startsWith('\n\n')) return ''
  return text === '' || text.startsWith('\n') ? '\n' : '\n\n'
}

/** Writes a snippet over the selection, where that stands. */
export function insertInline(state: TextState, snippet: string): TextState {
  const words = snippet.replaceAll(AT, '').replaceAll(TO, '')
  const from = snippet.indexOf(AT)
  if (from < 0) return replaceSelection(state, words)

  const to = snippet.indexOf(TO)
  return replaceSelection(state, words, from, to < 0 ? from : to - 1)
}

import { lineAt, replaceSelection, type TextState } from './textState.ts'

/** Puts a mark such as "**" around the selection, or takes it off again; the same words stay selected. */
export function toggleInline(state: TextState, mark: string): TextState {
  const { text, start, end } = state
  const { length } = mark
  const selected = text.slice(start, end)
  if (selected.length >= 2 * length && selected.startsWith(mark) && selected.endsWith(mark)) {
    const words = selected.slice(length, -length)
    return replaceSelection(state, words, 0, words.length)
  }
  const closes = text.startsWith(mark, end)
  if (closes && text.endsWith(mark, start)) {
    return replaceSelection({ text, start: start - length, end: end + length }, selected, 0, selected.length)
  }
  if (closes && start === end && opensBefore(text, start, mark)) {
    return { text, start: start + length, end: end + length }
  }
  return replaceSelection(state, mark + selected + mark, length, length + selected.length)
}

/** Whether a mark before the caret waits on its line for the one that closes it. */
function opensBefore(text: string, at: number, mark: string): boolean {
  return text.slice(lineAt(text, at).from, at).split(mark).length % 2 === 0
}

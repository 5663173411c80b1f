import { openFence } from '#renderer/model/documents/textLines.ts'

/**
 * A text with its selection; at a caret both ends are the same. Whatever changes a text while somebody writes
 * takes one and answers the next, or nothing where the key or the paste is to do what it always does.
 */
export interface TextState {
  readonly text: string
  readonly start: number
  readonly end: number
}

/** A stretch of a text, such as a line without its break. */
export interface Stretch {
  readonly from: number
  readonly to: number
}

/** Writes words over the selection. What is selected then is told within these words; else the caret follows them. */
export function replaceSelection(
  { text, start, end }: TextState,
  words: string,
  from = words.length,
  to = from,
): TextState {
  return { text: text.slice(0, start) + words + text.slice(end), start: start + from, end: start + to }
}

export function lineAt(text: string, at: number): Stretch {
  const end = text.indexOf('\n', at)
  return { from: at === 0 ? 0 : text.lastIndexOf('\n', at - 1) + 1, to: end < 0 ? text.length : end }
}

/** The whole lines that a selection touches. A break at its end does not bring the next line in. */
export function selectedLines({ text, start, end }: TextState): Stretch {
  const last = end > start && text[end - 1] === '\n' ? end - 1 : end
  return { from: lineAt(text, start).from, to: lineAt(text, last).to }
}

/** Whether a place stands in a fenced block. */
export function inFence(text: string, at: number): boolean {
  return openFence(text.slice(0, lineAt(text, at).from).split('\n')) !== undefined
}

/** Rewrites whole lines. The selection keeps its place in a single line, and takes in all of several. */
export function rewriteLines(
  state: TextState,
  { from, to }: Stretch,
  change: (lines: readonly string[]) => readonly string[],
): TextState {
  const lines = state.text.slice(from, to).split('\n')
  const block = change(lines).join('\n')
  const text = state.text.slice(0, from) + block + state.text.slice(to)
  if (lines.length > 1) return { text, start: from, end: from + block.length }

  const moved = (place: number) => Math.max(from, place + block.length - (to - from))
  return { text, start: moved(state.start), end: moved(state.end) }
}

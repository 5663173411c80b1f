import { replaceSelection, type TextState } from './textState.ts'

/** Stands in a new link until its address is typed over it. */
const LINK_PLACEHOLDER = 'https://'
const LONE_ADDRESS = /^(?:https?:\/\/|mailto:)\S+$/i

/** Makes a link of the selection, ready for its address; at a caret, one with the given words, ready for others. */
export function insertLink(state: TextState, words: string): TextState {
  const selected = state.text.slice(state.start, state.end)
  const shown = selected || words
  const link = `[${shown}](${LINK_PLACEHOLDER})`
  return selected
    ? replaceSelection(state, link, link.length - 1 - LINK_PLACEHOLDER.length, link.length - 1)
    : replaceSelection(state, link, 1, 1 + shown.length)
}

/** Makes a link of the selected words when what is pasted over them is an address and nothing else. */
export function linkOnPaste(state: TextState, pasted: string): TextState | undefined {
  const { text, start, end } = state
  const selected = text.slice(start, end)
  const address = pasted.trim()
  const isLinked = text.endsWith('[', start) && text.startsWith('](', end)
  if (selected === '' || selected.includes('\n') || isLinked) return undefined
  if (!LONE_ADDRESS.test(address) || LONE_ADDRESS.test(selected.trim())) return undefined
  return replaceSelection(state, `[${selected}](${address})`)
}

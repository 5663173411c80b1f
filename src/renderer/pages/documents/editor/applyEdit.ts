import { changedPart } from '../writing/storedText.ts'
import type { TextState } from '../writing/textState.ts'
import { caretRect } from './caretRect.ts'

/**
 * Makes a change in a text area as if it were typed, so that the browser's own undo takes it back as one step.
 * Where the browser does not, `onChange` hears of the text and only its undo is missing.
 */
export function applyEdit(
  area: HTMLTextAreaElement,
  { text, start, end }: TextState,
  onChange: (text: string) => void,
): void {
  const before = area.value
  area.focus()
  if (before !== text && !writeAsTyped(area, before, text)) {
    area.value = text
    onChange(text)
  }
  area.setSelectionRange(start, end)
  if (area.scrollHeight > area.clientHeight) showCaret(area)
}

/** The browser follows the caret only while a person types. */
function showCaret(area: HTMLTextAreaElement): void {
  const below = caretRect(area, area.selectionEnd).bottom - area.getBoundingClientRect().bottom
  if (below > 0) area.scrollTop += below + area.clientHeight / 3
}

function writeAsTyped(area: HTMLTextAreaElement, before: string, text: string): boolean {
  // The command writes wherever the focus is.
  if (document.activeElement !== area) return false

  const { from, to, words } = changedPart(before, text)
  area.setSelectionRange(from, to)
  // No other way of writing reaches the browser's undo.
  // oxlint-disable-next-line typescript/no-deprecated
  const done = document.execCommand?.(words === '' ? 'delete' : 'insertText', false, words)
  return done && area.value === text
}

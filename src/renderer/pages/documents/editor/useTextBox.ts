import { type RefObject, useLayoutEffect, useMemo } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { insertBlock } from '../writing/blocks.ts'
import { changedPart, shownText, storedText } from '../writing/storedText.ts'
import type { TextState } from '../writing/textState.ts'
import { applyEdit } from './applyEdit.ts'
import type { TextBox } from './openText.ts'

/**
 * Holds a stored text in a text area. The area keeps the words itself: where the store did not take them they stay,
 * and a change that comes from elsewhere leaves the caret between the same words.
 */
export function useTextBox(
  area: RefObject<HTMLTextAreaElement | null>,
  value: string,
  onChange: (text: string) => void,
  /** Where the caret is until the person puts it elsewhere. */
  opensAt: 'start' | 'end',
): TextBox & { written(): void } {
  const latest = useLatest({ value, onChange })

  useLayoutEffect(() => {
    const box = area.current!
    const { value: written } = box
    const shown = shownText(value)
    if (written === shown) return
    if (written !== '') return replaceAroundCaret(box, shown)
    box.setRangeText(shown, 0, 0, opensAt)
  }, [area, value, opensAt])

  return useMemo(() => {
    const store = (written: string) => {
      const { value: stored, onChange: change } = latest.current
      change(storedText(stored, written))
    }
    const now = (): TextState | undefined => {
      const box = area.current
      return box ? { text: box.value, start: box.selectionStart, end: box.selectionEnd } : undefined
    }
    const apply: TextBox['apply'] = (next, { quiet } = { quiet: false }) => {
      const box = area.current
      if (!box || box.disabled) return
      if (!quiet || document.activeElement === box) return applyEdit(box, next, store)

      replaceAroundCaret(box, next.text)
      store(next.text)
    }
    return {
      area,
      now,
      apply,
      put(snippet) {
        const state = now()
        if (state) apply(insertBlock(state, snippet))
      },
      written: () => area.current && store(area.current.value),
    }
  }, [area, latest])
}

/** The browser selects new words that come to the caret or the selection, and the next key would delete them. */
function replaceAroundCaret(box: HTMLTextAreaElement, text: string): void {
  const { from, to, words } = changedPart(box.value, text)
  const meets = box.selectionStart <= to && box.selectionEnd > from
  box.setRangeText(words, from, to, 'preserve')
  if (meets) box.setSelectionRange(box.selectionEnd, box.selectionEnd)
}

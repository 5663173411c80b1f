import type { KeyboardEvent } from 'react'

import { detectPlatform, matchEvent } from '#renderer/kit/keys/chords.ts'
import { claimKey, commandKey } from '#renderer/kit/keys/keyClaims.ts'

import { continueOnEnter } from '../writing/enterKey.ts'
import { tabIn } from '../writing/tabKey.ts'
import { useTool } from './MarkdownToolbar.tsx'
import type { OpenText } from './openText.ts'
import { TOOLS } from './tools.tsx'

interface KeysGiven {
  /** The open list has the first say. */
  readonly listTakes: (key: KeyboardEvent) => boolean
  readonly onSubmit: (() => void) | undefined
}

/** What keys do in a text beyond typing. One that does nothing more is left to the text area, as its undo is. */
export function useWritingKeys(text: OpenText, { listTakes, onSubmit }: KeysGiven) {
  const use = useTool(text)
  return (key: KeyboardEvent) => {
    // An input method has the keys while it writes a character.
    if (key.nativeEvent.isComposing || listTakes(key)) return

    const act = actOf(key)
    if (!act) return
    claimKey(key)
    act()
  }

  function actOf(key: KeyboardEvent): (() => void) | undefined {
    if (key.key === 'F10' && key.altKey) return () => text.toolbar.current?.querySelector('button')?.focus()
    if (commandKey(key)) {
      if (key.key === 'Enter') return onSubmit
      const tool = TOOLS.flat().find(({ chord }) => chord && matchEvent(key, chord, detectPlatform()))
      return tool && (() => use(tool))
    }
    const state = key.altKey || key.ctrlKey || key.metaKey ? undefined : text.now()
    if (!state) return undefined
    const next =
      key.key === 'Tab'
        ? tabIn(state, key.shiftKey)
        : key.key === 'Enter' && !key.shiftKey
          ? continueOnEnter(state)
          : undefined
    return next && (() => text.apply(next))
  }
}

/*
 * Draws a button in the shape of a search field, which sets searching in the frame's store and
 * holds no text or state of its own.
 */
import './findPress.css'
import { memo } from 'react'

import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { SearchIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { isMac } from '#shared/words/keyNames.ts'

import { frameKeyName } from '../frameKeys.ts'

interface FindPressProps {
  /** The row has nothing left to fold, so this gives way as far as it can. */
  readonly least: boolean
}

/** Looks like a field, and opens the search. */
export const FindPress = memo(function FindPress({ least }: FindPressProps) {
  const { t, language } = useStrings()
  const frame = useFrameStore()
  // The chord is worded for the person's language and goes into both the key cap and the
  // aria-label, which replaces the button's inner text for a screen reader. The aria-keyshortcuts
  // value is spelled apart from it, so a change of the key must reach both.
  const chord = frameKeyName('search', language)
  return (
    <Tooltip title={t('frame.findTip')}>
      <button
        type="button"
        className="kit-frame__find"
        aria-label={`${t('frame.find')} ${chord}`}
        aria-keyshortcuts={isMac() ? 'Meta+K' : 'Control+K'}
        data-least={least || undefined}
        data-guide="shell.find"
        onClick={() => frame.set({ searching: true })}
      >
        <SearchIcon size={14} />
        <span data-long="">{t('frame.find')}</span>
        <span data-short="">{t('frame.findShort')}</span>
        <kbd className="kit-key-cap"> {chord}</kbd>
      </button>
    </Tooltip>
  )
})

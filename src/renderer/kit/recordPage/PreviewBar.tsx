/*
 * Draws the line of controls over a previewed record: stepping, position, code, the way to the
 * full page, further actions and closing. It holds no state and decides nothing about the list; a
 * missing step handler is what disables its button. Stepping and closing arrive already guarded
 * against losing drafts, while opening in full is wrapped in leave here.
 */
import '../buttons/link.css'
import '../tabs/spoken.css'
import type { ReactNode } from 'react'

import { IconButton } from '../buttons/IconButton.tsx'
import { BackIcon, CloseIcon, ForwardIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'

interface PreviewBarProps {
  /** Below 0 for a record that the list does not show. */
  at: number
  total: number
  listWord?: string | undefined
  code?: string | undefined
  openFull?: { readonly label?: string | undefined; readonly onPress: () => void } | undefined
  actions?: ReactNode
  /**
   * Undefined where there is no record on that side, also for both sides when the record is not in
   * the list.
   */
  onPrevious: (() => void) | undefined
  onNext: (() => void) | undefined
  onClose: () => void
  /** Asks about what is written before it goes. */
  leave: (go: () => void) => void
}

export function PreviewBar({
  at,
  total,
  listWord,
  code,
  openFull,
  actions,
  onPrevious,
  onNext,
  onClose,
  leave,
}: PreviewBarProps) {
  const { t } = useStrings()
  // The index counts from 0 and the text from 1: index 1 of 3 reads as 2 of 3. For an index of -1
  // the text is made but not drawn.
  const position = t('kit.preview.position', { at: at + 1, total })
  // The live region carries the whole position, so a step is announced; the bare number beside it
  // is hidden from screen readers, or it would be read twice.
  return (
    <div className="kit-preview__bar">
      <IconButton label={t('kit.preview.previous')} disabled={!onPrevious} onClick={onPrevious}>
        <BackIcon />
      </IconButton>
      <IconButton label={t('kit.preview.next')} disabled={!onNext} onClick={onNext}>
        <ForwardIcon />
      </IconButton>
      {at >= 0 && (
        <span className="kit-preview__position">
          <span aria-live="polite">{listWord && total > 1 ? `${position} ${listWord}` : position}</span>
          <span aria-hidden>{at + 1}</span>
        </span>
      )}
      {code !== undefined && <span className="kit-code">{code}</span>}
      <span className="kit-preview__gap" />
      {openFull && (
        <button type="button" className="kit-link" onClick={() => leave(openFull.onPress)}>
          {openFull.label ?? t('kit.preview.openFull')}
        </button>
      )}
      {actions}
      <IconButton label={t('common.close')} onClick={onClose}>
        <CloseIcon />
      </IconButton>
    </div>
  )
}

/*
 * Draws two step buttons around a menu button, all three fed by the same TextSizes value. The
 * neighbours of the size decide what the outer buttons choose, and stepEntries fills the menu
 * between them. No size is kept here: a choice goes out through onChoose, and the display follows
 * only when the owner passes the new size back in.
 */
import './textSizeControl.css'
import { memo } from 'react'

import { IconButton } from '../buttons/IconButton.tsx'
import { useStrings } from '../language/useStrings.ts'
import { MenuButton } from '../surfaces/MenuButton.tsx'
import { type TextSizes, neighbours, sizeNow, stepEntries } from './textSizeEntries.ts'

/** Makes all text of the app larger or smaller. */
export const TextSizeControl = memo(function TextSizeControl(sizes: TextSizes) {
  const { t } = useStrings()
  const { size, onChoose } = sizes
  // Undefined at an end of the steps, which gives that button its reason and leaves its press
  // without effect. With steps 90, 100, 125 and size 125, smaller is 100 and larger is undefined.
  const { smaller, larger } = neighbours(sizes)
  return (
    <div
      role="group"
      aria-label={t('kit.textSize.group')}
      className="kit-text-size"
      data-guide="frame.textSize"
    >
      <IconButton
        label={t('kit.textSize.smaller')}
        reason={smaller === undefined ? t('kit.textSize.atSmallest') : undefined}
        data-guide="frame.textSmaller"
        onClick={() => smaller !== undefined && onChoose(smaller)}
      >
        <span data-smaller>A</span>
      </IconButton>
      <MenuButton
        variant="quiet"
        label={t('kit.textSize.percent', { size })}
        aria-label={sizeNow(size, t)}
        menuLabel={t('kit.textSize.group')}
        items={stepEntries(sizes, t)}
        data-guide="frame.textSizeNow"
      />
      <IconButton
        label={t('kit.textSize.larger')}
        reason={larger === undefined ? t('kit.textSize.atLargest') : undefined}
        data-guide="frame.textLarger"
        onClick={() => larger !== undefined && onChoose(larger)}
      >
        <span>A</span>
      </IconButton>
    </div>
  )
})

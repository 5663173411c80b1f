/*
 * Lays out the row of tools for a long text, with the writing tools first and the switches for
 * pictures, outline, guide and view at the end. Which of them appear follows from the open text in
 * the context and from the two props. The writing tools go away while the preview alone is shown.
 */
import { memo, use, useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { PictureIcon } from '#renderer/kit/icons/MarkdownIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { headingsAt } from '#renderer/model/documents/headings.ts'
import { PicturesContext } from '#renderer/records/pictures/picturesContext.ts'

import { InsertMenu } from '../completion/InsertMenu.tsx'
import { GuideSwitch } from './EditorFoot.tsx'
import { MarkdownToolbar } from './MarkdownToolbar.tsx'
import { useOpenText } from './openText.ts'
import { OutlineMenu } from './OutlineMenu.tsx'
import { ViewSwitch } from './ViewSwitch.tsx'

/** Fewer headings are found without an outline. */
const OUTLINE_FROM = 3

interface PaneBarProps {
  /** The text as it was when its writer last paused. */
  written: string
  /**
   * Worked out from the live text, not the paused one, so the template button goes as soon as
   * anything but white space is typed.
   */
  isBlank: boolean
}

/** All tools for a long text. */
export const PaneBar = memo(function PaneBar({ written, isBlank }: PaneBarProps) {
  // Both props compare by value, so memo skips the keystrokes between two pauses unless the text
  // turns blank or stops being so.
  const { t } = useStrings()
  const { variant, isWriting, template, put, pictures, picturesShown, showPictures } = useOpenText()
  const { entries } = use(PicturesContext)
  // Counted in the paused text, so headings aren't searched for at each keystroke. Two headings
  // give no outline button, three do.
  const hasOutline = useMemo(() => headingsAt(written).length >= OUTLINE_FROM, [written])
  return (
    <div className="md-bar">
      {isWriting && (
        <>
          <MarkdownToolbar />
          <InsertMenu />
          {template && isBlank && (
            <Button size="small" onClick={() => put(template.text)}>
              {template.label}
            </Button>
          )}
        </>
      )}
      <div className="md-bar__end">
        {isWriting && pictures && (
          <IconButton
            label={`${t('doc.pictures')} (${entries.size})`}
            pressed={picturesShown}
            onClick={() => showPictures(!picturesShown)}
          >
            <PictureIcon />
          </IconButton>
        )}
        {hasOutline && <OutlineMenu />}
        {variant === 'flow' && <GuideSwitch />}
        <ViewSwitch />
      </div>
    </div>
  )
})

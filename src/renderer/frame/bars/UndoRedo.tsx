/*
 * Draws the undo and redo buttons from two facts that the screen supplies, each with a name, a
 * `can` flag and a `run`. It holds no history itself.
 */
import { memo } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { RedoIcon, UndoIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'

/**
 * Without a fact the button keeps its general tip, gives the 'nothing to' reason, and a press does
 * nothing. `memo` skips drawing while both facts stay the same objects.
 */
export const UndoRedo = memo(function UndoRedo({ undo, redo }: Pick<ScreenFacts, 'redo' | 'undo'>) {
  const { t } = useStrings()
  return (
    <div className="kit-frame__group" data-undo="">
      <IconButton
        label={t('toolbar.undo')}
        tip={undo?.name ?? t('toolbar.undoTip')}
        reason={undo?.can ? undefined : t('shell.nothingToUndo')}
        onClick={() => undo?.run()}
      >
        <UndoIcon />
      </IconButton>
      <IconButton
        label={t('toolbar.redo')}
        tip={redo?.name ?? t('toolbar.redoTip')}
        reason={redo?.can ? undefined : t('shell.nothingToRedo')}
        onClick={() => redo?.run()}
      >
        <RedoIcon />
      </IconButton>
    </div>
  )
})

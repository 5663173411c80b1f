/*
 * Asks for a yes before a path is left or begun again, and says how far the person is. It changes
 * nothing itself: the caller gets `onYes` and does the work, while cancelling only calls
 * `onClose`.
 */
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { stepsOf } from '../paths/learningPath.ts'
import type { OfferedPath } from '../paths/pathList.ts'
import { pathKey } from '../paths/pathWords.ts'

interface PathQuestionProps extends OfferedPath {
  asks: 'leave' | 'restart'
  onYes: () => void
  onClose: () => void
}

/**
 * Both questions have the same shape, so `asks` picks the words and the rest of the dialog stays
 * the same.
 */
const WORDS = {
  leave: {
    title: 'hosted.learn.leaveConfirm.title',
    body: 'hosted.learn.leaveConfirm',
    yes: 'hosted.learn.leave',
  },
  restart: {
    title: 'hosted.learn.restartConfirm.title',
    body: 'hosted.learn.restartConfirm',
    yes: 'hosted.learn.restart',
  },
} as const

/** Asks before somebody loses how far they are on a path. */
export function PathQuestion({ path, where, asks, onYes, onClose }: PathQuestionProps) {
  const { t } = useStrings()
  const words = WORDS[asks]
  // The step reached and the number of steps, both put into the text of the question.
  const { at, count } = stepsOf(path, where.done)
  return (
    <Dialog
      open
      data-guide="learn.confirm"
      title={t(words.title, { name: t(pathKey(path.id, 'name')) })}
      onClose={onClose}
      actions={{
        cancel: { label: t('hosted.learn.cancel'), onClick: onClose },
        outcome: {
          label: t(words.yes),
          autoFocus: true,
          onClick() {
            // Closes first, so the question is already dismissed when `onYes` acts on the path.
            onClose()
            onYes()
          },
        },
      }}
    >
      <p data-learn-modal="">{t(words.body, { number: at, count })}</p>
    </Dialog>
  )
}

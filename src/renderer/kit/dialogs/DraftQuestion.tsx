import { useEffect, useRef, useSyncExternalStore } from 'react'

import { boxWrittenIn, listenForWriting } from '../drafts/boxWrittenIn.ts'
import { draftHeld } from '../drafts/heldDrafts.ts'
import { answerLeave, leaveAsked, watchLeaveAsked } from '../drafts/leaveWithDrafts.ts'
import { useStrings } from '../language/useStrings.ts'
import { Dialog } from './Dialog.tsx'
import { HindranceContext } from './Hindrance.tsx'

/** Asks for the whole page before typed words go. The app's root draws it once. */
export function DraftQuestion() {
  const asked = useSyncExternalStore(watchLeaveAsked, leaveAsked)
  useEffect(() => {
    const guard = (leaving: Event) => {
      if (draftHeld()) leaving.preventDefault()
    }
    window.addEventListener('beforeunload', guard)
    return () => window.removeEventListener('beforeunload', guard)
  }, [])

  return <LeaveQuestion open={asked} onKeep={() => answerLeave(false)} onLeave={() => answerLeave(true)} />
}

export interface LeaveQuestionProps {
  open: boolean
  onKeep: () => void
  onLeave: () => void
}

/** The question itself, also for a form that is cancelled with words in it. */
export function LeaveQuestion({ open, ...answers }: LeaveQuestionProps) {
  useEffect(listenForWriting, [])
  if (!open) return null
  return (
    // Both answers land whatever holds up the others, and what is being written below offers the way past it.
    <HindranceContext value={undefined}>
      <OpenQuestion {...answers} />
    </HindranceContext>
  )
}

function OpenQuestion({ onKeep, onLeave }: Omit<LeaveQuestionProps, 'open'>) {
  const { t } = useStrings()
  const leaving = useRef(false)

  function leave() {
    leaving.current = true
    onLeave()
  }

  return (
    <Dialog
      open
      title={t('kit.draft.title')}
      onClose={onKeep}
      onSubmit={onKeep}
      returnFocus={() => (leaving.current ? undefined : boxWrittenIn())}
      actions={{
        cancel: { label: t('kit.draft.keep'), type: 'submit', autoFocus: true },
        outcome: { label: t('kit.draft.leave'), danger: true, onClick: leave },
      }}
    >
      <p>{t('kit.draft.body')}</p>
    </Dialog>
  )
}

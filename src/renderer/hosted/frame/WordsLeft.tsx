import { useEffect, useState } from 'react'

import { CopyButton } from '#renderer/kit/buttons/CopyButton.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { boxWrittenIn } from '#renderer/kit/drafts/boxWrittenIn.ts'
import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Holds the words that somebody was typing when a colleague removed what they were about. */
export function WordsLeft({ session }: { session: ScopeSession }) {
  const { t } = useStrings()
  const { hostControls } = useShell()
  const [words, setWords] = useState('')
  useEffect(() => onWordsLeft(session, setWords), [session])
  const close = () => setWords('')
  return (
    <Dialog
      open={words !== ''}
      size="m"
      title={t('hosted.wordsLeft.title')}
      onClose={close}
      actions={{ cancel: { label: t('common.close'), onClick: close } }}
    >
      <p>{t('hosted.wordsLeft.lead')}</p>
      <TextField
        autoFocus
        readOnly
        rows={5}
        label={t('hosted.wordsLeft.words')}
        value={words}
        onChange={setWords}
      />
      <div>
        <CopyButton
          text={words}
          copyText={(text) => hostControls.copyText(text)}
          label={t('hosted.work.copy')}
          copied={t('hosted.work.copied')}
        />
      </div>
    </Dialog>
  )
}

function onWordsLeft({ steps }: ScopeSession, tell: (words: string) => void): () => void {
  return steps.onChange(({ origin }) => {
    const box = origin !== undefined && draftHeld() ? boxWrittenIn() : undefined
    if (!box) return
    const words = 'value' in box ? String(box.value) : box.innerText
    const hasLeft = watchLeaving()
    // By then the change has been drawn.
    setTimeout(() => {
      if (!hasLeft() && !box.isConnected && words.trim() !== '') tell(words)
    })
  })
}

/** Keys and presses overtake timers: the person may have closed the field themselves meanwhile. Asked once. */
function watchLeaving(): () => boolean {
  let hasLeft = false
  const hear = (event: Event) => {
    if (!('key' in event) || LEAVING.includes(String(event.key))) hasLeft = true
  }
  const watched = ['keydown', 'pointerdown'] as const
  for (const each of watched) window.addEventListener(each, hear, true)
  return () => {
    for (const each of watched) window.removeEventListener(each, hear, true)
    return hasLeft
  }
}

const LEAVING: readonly string[] = ['Enter', 'Escape', 'Tab']

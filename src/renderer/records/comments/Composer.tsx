import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'

import { renderMarkdown } from '../documents/renderMarkdown.tsx'
import { AskWhoWrites } from './AskWhoWrites.tsx'
import { useWriter } from './useWriter.ts'

interface ComposerProps {
  readonly label: string
  /** The word on the button that sends. */
  readonly action: string
  /** What is being edited. */
  readonly started?: string
  readonly autoFocus?: boolean
  /** Answers whether the words were taken: until then they stay. */
  readonly onSend: (text: string, person: string) => boolean
  readonly onCancel?: () => void
}

/** Writes a comment, signed by whoever uses the app. */
export function Composer({ label, action, started = '', autoFocus, onSend, onCancel }: ComposerProps) {
  const { t } = useStrings()
  const { register, me, maySign } = useWriter()
  const [text, setText] = useState(started)
  const [asksWho, setAsksWho] = useState(false)
  const isBlank = text.trim() === ''
  useDraft(text !== started)

  const sendAs = (person: string | undefined) => {
    setAsksWho(person === undefined)
    if (person !== undefined && onSend(text.trim(), person)) setText('')
  }
  const send = () => {
    if (!isBlank && maySign) sendAs(me)
  }

  if (!register) return <p>{t('comments.noRegister')}</p>
  if (!maySign && isBlank) return <p className="rec-thread__note">{t('comments.notInRegister')}</p>
  if (asksWho) {
    return <AskWhoWrites register={register} onPick={sendAs} onCancel={() => setAsksWho(false)} />
  }
  return (
    <div className="rec-composer">
      <MarkdownEditor
        label={label}
        minRows={2}
        value={text}
        autoFocus={autoFocus}
        attachable={false}
        onChange={setText}
        onSubmit={send}
        renderPreview={renderMarkdown}
      />
      <div className="rec-composer__acts">
        <Button
          disabled={isBlank}
          reason={maySign ? undefined : t('comments.notInRegister')}
          reasonAt="beside"
          onClick={send}
        >
          {action}
        </Button>
        {onCancel && (
          <Button variant="quiet" onClick={onCancel}>
            {t('comments.cancel')}
          </Button>
        )}
      </div>
    </div>
  )
}

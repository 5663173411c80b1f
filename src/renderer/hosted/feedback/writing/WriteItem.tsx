/*
 * Collects a piece of feedback, checks it and gives it to the server. The draft lives in state for
 * drawing and on the desk for keeping, and `change` writes both. The progress of a send is kept on
 * the desk as well, so a form that is mounted again during a send finds it under way. On submit
 * the draft goes through draftOf to the client, and the answer is recorded on the desk as sent or
 * as refused with a text key.
 */
import { type FormEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { FEEDBACK_KINDS, FEEDBACK_LIMITS } from '#shared/protocol/serverRules.ts'

import type { HostedPage } from '../../source/hostedPage.ts'
import type { FeedbackClient } from '../feedbackClient.ts'
import type { KeptDraft } from '../feedbackDesk.ts'
import { detailRows } from '../reading/details.ts'
import { FactRows } from '../reading/FactRows.tsx'
import { detailsOf, draftOf, startingDraft, type Writer } from './feedbackDraft.ts'
import { thisSystem } from './thisSystem.ts'
import { WhoSees } from './WhoSees.tsx'

interface WriteItemProps {
  page: HostedPage
  client: FeedbackClient
}

/** A map, since the refusal comes from the server. */
const REFUSED: ReadonlyMap<string, string> = new Map([
  ['auth', 'hosted.feedback.refused.auth'],
  ['feedback.body', 'hosted.feedback.refused.body'],
  ['feedback.title', 'hosted.feedback.refused.title'],
  ['feedback.tooMany', 'hosted.feedback.refused.tooMany'],
])

/** The form of feedback. What is written lies on the desk, so that it outlives the form. */
export function WriteItem({ page, client }: WriteItemProps) {
  const { t, language } = useStrings()
  const { desk } = page
  // Passed as a function so that the starting draft is worked out once, on mounting, and not on
  // each render.
  const [draft, setDraft] = useState(() => startingDraft(desk, t))
  // Holds back the complaint about a missing title until the field has been left or a send was
  // tried.
  const [isTouched, touch] = useState(false)

  const sending = desk.sending()
  const isSending = sending?.standing === 'underWay'
  const standing = page.current.connected()?.signedIn?.standing()
  // A name counts once the standing has been asked for. Until then it is undefined, which blocks
  // sending and gives the button its reason.
  const name = standing?.asked ? standing.who?.name : undefined
  const board = client.now()
  // The wish to share stays in the draft even where the server doesn't permit it; this value says
  // what will really happen. Without a board it is false.
  const sharing = draft.share && board?.mayShare === true && board.sharing !== 'off'
  const writer: Writer = {
    screen: page.drawn()?.screen,
    language,
    isDesktop: page.isDesktop,
    system: thisSystem(),
  }
  const { title, body, problem } = draft
  // The refusal is shown just with the problem it was about, compared by identity. Two drafts
  // without a problem match as well, since both hold undefined.
  const refused = sending?.standing === 'refused' && sending.problem === problem && sending.why
  const lacksTitle = title.trim() === ''
  const isLong = body.length > FEEDBACK_LIMITS.body

  // Builds on the draft of this render, then writes it to state and desk alike; leaving out the
  // desk would lose the text with the form. Any edit also makes the desk forget the last answer,
  // as that was about the earlier text.
  function change(fields: Partial<KeptDraft>) {
    const next = { ...draft, ...fields }
    setDraft(next)
    desk.keep(next)
    desk.forgetAnswer()
  }

  async function send(submission: FormEvent) {
    submission.preventDefault()
    // Comes before the checks, so that a send stopped by an empty title shows the error at the
    // field.
    touch(true)
    if (name === undefined || lacksTitle || isLong || isSending) return
    // Set before waiting, so that a render during the call finds the fields locked and a further
    // submit stops at `isSending`.
    desk.setSending({ standing: 'underWay' })
    // `share` is overwritten with what is permitted, so a wish kept in the draft can't ask for
    // more than the form announced.
    const given = await client.give(draftOf({ ...draft, share: sharing }, writer))
    if ('refused' in given) {
      // A refusal that the table doesn't know gets the general text. The problem is stored beside
      // it for the comparison made when drawing.
      const why = REFUSED.get(given.refused) ?? 'hosted.feedback.refused.other'
      return desk.setSending({ standing: 'refused', why, problem })
    }
    desk.sent(sharing ? 'shared' : 'kept', problem)
  }

  // Silent until nine tenths of the limit are used: with a limit of 100 the count appears from 90
  // characters on.
  const count = (text: string, max: number) =>
    text.length >= 0.9 * max ? t('hosted.feedback.new.count', { count: text.length, max }) : undefined
  // Built from the current screen and the switch for the place, so the rows follow that switch.
  // Without a problem there are no rows and the whole block is left out.
  const details = problem && detailRows(detailsOf(problem, writer.screen, draft.where), t, language)
  // A missing name outranks a missing title. A body that is too long gives the button no reason:
  // the editor marks it, and `send` stops it.
  const reason =
    name === undefined
      ? 'hosted.feedback.new.nobody'
      : isTouched && lacksTitle && 'hosted.feedback.new.titleNeeded'
  // `noValidate` turns off the browser's own check of the required title, so the form's own
  // message appears and `send` gets to run. While a send is under way the fields are locked, and
  // the choice of kind ignores changes, so the draft stays what was sent. The button's text
  // follows `sharing`, not the wish in the draft.
  return (
    <form noValidate onSubmit={(submission) => void send(submission)}>
      <Segmented
        label={t('hosted.feedback.new.kind')}
        data-guide="feedback.kind"
        value={draft.kind}
        onChange={(kind) => !isSending && change({ kind })}
        options={FEEDBACK_KINDS.map((kind) => ({ value: kind, label: t(`hosted.feedback.kind.${kind}`) }))}
      />
      <TextField
        required
        label={t('hosted.feedback.new.title')}
        maxLength={FEEDBACK_LIMITS.title}
        value={title}
        readOnly={isSending}
        onChange={(next) => change({ title: next })}
        onBlur={() => touch(true)}
        error={isTouched && lacksTitle ? t('hosted.feedback.new.titleNeeded') : undefined}
        hint={count(title, FEEDBACK_LIMITS.title)}
      />
      <MarkdownEditor
        label={t('hosted.feedback.write.details')}
        minRows={4}
        maxRows={12}
        value={body}
        disabled={isSending}
        onChange={(next) => change({ body: next })}
        renderPreview={renderMarkdown}
        error={isLong}
        helper={count(body, FEEDBACK_LIMITS.body)}
      />
      {details && (
        <>
          <details>
            <summary>{t('hosted.feedback.write.technicalFields', { count: details.length })}</summary>
            <FactRows technical rows={details} />
          </details>
          <Switch
            checked={draft.technical}
            disabled={isSending}
            onChange={(technical) => change({ technical })}
            label={t('hosted.feedback.new.technical')}
          />
          <p className="hosted-feedback__quiet">{t('hosted.feedback.write.technicalHint')}</p>
        </>
      )}
      <WhoSees
        draft={draft}
        sharing={sharing}
        board={board}
        writer={writer}
        name={name ?? ''}
        environment={page.current.connected()?.name}
        disabled={isSending}
        onChange={change}
      />
      {refused && (
        <p role="alert" className="hosted-feedback__refused">
          {t(refused)}
        </p>
      )}
      <div className="hosted-feedback__row">
        <Button
          type="submit"
          variant="primary"
          data-guide="feedback.send"
          working={isSending}
          reason={reason ? t(reason) : undefined}
        >
          {t(sharing ? 'hosted.feedback.write.keepAndShare' : 'hosted.feedback.write.keep')}
        </Button>
        {name !== undefined && (
          <span className="hosted-feedback__quiet">{t('hosted.feedback.new.sentAs', { name })}</span>
        )}
      </div>
    </form>
  )
}

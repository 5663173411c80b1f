/*
 * Explains who gets to read a draft and offers the switches for place and sharing. It owns no
 * state: switches report partial changes, and WriteItem merges them into the draft. What the
 * server permits decides whether sharing is offered, offered with a remark, or replaced by a
 * reason. `sharing` is the effective answer worked out by the form, whereas `draft.share` is the
 * person's wish.
 */
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { scopeOf } from '#renderer/shell/places/screenOf.ts'
import type { FeedbackBoard } from '#shared/protocol/feedbackBoard.ts'

import type { KeptDraft } from '../feedbackDesk.ts'
import { FactRows } from '../reading/FactRows.tsx'
import { closedBecause } from '../reading/feedbackLists.ts'
import { contextOf, type Writer } from './feedbackDraft.ts'
import { goesAlong, whatLeaves } from './whatLeaves.ts'

interface WhoSeesProps {
  draft: KeptDraft
  sharing: boolean
  board: FeedbackBoard | undefined
  writer: Writer
  name: string
  environment: string | undefined
  disabled: boolean
  onChange: (fields: Partial<KeptDraft>) => void
}

/** Says who will read it, and lets the person decide what goes along. */
export function WhoSees({
  draft,
  sharing,
  board,
  writer,
  name,
  environment,
  disabled,
  onChange,
}: WhoSeesProps) {
  const { t } = useStrings()
  const { screen } = writer
  // Three cases matter: undefined without a screen, which hides the switch for the place; an empty
  // path for the whole organisation; and any other path. That is why the switch below tests for
  // undefined and not for an empty value.
  const path = screen && scopeOf(screen)
  // The home's name comes before that of the open thing; if neither exists, the label falls back
  // to the path.
  const scope =
    path === '' ? t('hosted.feedback.new.organisation') : (screen?.home?.name ?? screen?.open?.name)
  // Needs an explicit true. closedBecause objects only to an explicit false, so a board with
  // `mayShare` undefined gets its reason from the fallback below.
  const mayShare = board?.mayShare === true && board.sharing !== 'off'
  const context = contextOf(writer, draft.where)
  // A board that is not there, or that says nothing of sharing, gives no reason at all, so no row
  // about the makers appears.
  const why = board?.sharing === undefined ? undefined : closedBecause(board)
  // A server that doesn't say that one may is not offering it.
  const closed =
    why ?? (board?.sharing === undefined || mayShare ? undefined : 'hosted.feedback.new.shareClosed')
  // Permission and a reason can hold together: with `mayShare` true and enrolment pending, the
  // switch stays and the reason stands beneath it. Without permission the reason becomes a row of
  // its own. Once `sharing` is true, the full list of what leaves replaces the shorter rows above,
  // and details count in it just when the draft has a problem and its technical switch is on.
  return (
    <section className="hosted-feedback">
      <h3>{t('hosted.feedback.who.title')}</h3>
      <FactRows
        rows={[
          [t('hosted.feedback.who.colleagues'), t('hosted.feedback.who.colleaguesSee')],
          [t('hosted.feedback.who.administrators'), t('hosted.feedback.who.administratorsSee')],
          // Below it stands among all that the makers get to see.
          ...(sharing ? [] : goesAlong(context, t)),
        ]}
      />
      {path !== undefined && (
        <Switch
          checked={draft.where}
          disabled={disabled}
          onChange={(where) => onChange({ where })}
          label={t('hosted.feedback.who.scope', { scope: scope ?? path })}
        />
      )}
      {mayShare && (
        <Switch
          checked={draft.share}
          disabled={disabled}
          onChange={(share) => onChange({ share })}
          label={t('hosted.feedback.who.share')}
        />
      )}
      {mayShare && <p className="hosted-feedback__quiet">{t('hosted.feedback.who.shareHint')}</p>}
      {closed && mayShare && <p className="hosted-feedback__quiet">{t(closed)}</p>}
      {closed && !mayShare && <FactRows rows={[[t('hosted.feedback.who.brackwyn'), notNow(closed)]]} />}
      {sharing && (
        <>
          <h3>{t('hosted.feedback.leaves.title')}</h3>
          <FactRows
            rows={whatLeaves(
              {
                environment,
                name,
                context,
                details: draft.problem !== undefined && draft.technical,
              },
              t,
            )}
          />
          <p className="hosted-feedback__quiet">{t('hosted.feedback.leaves.exactly')}</p>
        </>
      )}
    </section>
  )

  // With sharing off the reason stands alone; the other reasons are followed by the sentence from
  // `mayLater`.
  function notNow(why: string): string {
    return why === 'hosted.feedback.sharingOff' ? t(why) : `${t(why)} ${t('hosted.feedback.who.mayLater')}`
  }
}

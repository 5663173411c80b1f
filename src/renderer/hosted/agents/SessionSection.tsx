/*
 * Shows one session as a section that folds: a header with who, when and how much, and below it
 * the list of changes with removals set apart on top. Putting back is confirmed in a dialog first
 * and then left to the caller, as is opening a change. What is kept here is only whether the
 * section is unfolded and whether the dialog asks; all else is derived from the session.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import type { ListRow } from '#renderer/kit/list/listRows.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { clockTime, dateFormat } from '#renderer/model/days/dayWords.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import { plural } from '#shared/words/translate.ts'

import type { AgentChange } from './agentsClient.ts'
import { changeId, type WorkSession } from './workSessions.ts'

interface SessionSectionProps {
  session: WorkSession
  /**
   * Compared with the account of the session and of those who put changes back, to say "you"
   * instead of a name.
   */
  you: string | undefined
  /**
   * Only the first render reads this; afterwards the person's own folding holds, even if the
   * session is no longer the first.
   */
  startsOpen: boolean
  openId: string | undefined
  onOpen: (id: string) => void
  onPutBack: () => void
}

/**
 * Keys by plural form. The sentence for the changes takes the finished words for the scopes as a
 * value, so the two counts are inflected separately.
 */
const COUNTS = { one: 'hosted.agents.sessionCount.one', other: 'hosted.agents.sessionCount.other' }
const SCOPES = { one: 'hosted.agents.scopes.one', other: 'hosted.agents.scopes.other' }

/** What an agent did in one go, which can be put back in one go. */
export function SessionSection({ session, you, startsOpen, openId, onOpen, onPutBack }: SessionSectionProps) {
  const { t, language } = useStrings()
  const [isOpen, setOpen] = useState(startsOpen)
  const [asks, ask] = useState(false)
  const { changes, by, byName, from, to } = session
  // With || an empty client falls back to the general word too, which ?? would let through.
  const client = session.client || t('hosted.agents.anAgent')
  // Both parts keep the order of the session. A part without rows is dropped from the list, and
  // the second has a label only when removals stand above it.
  const removals = changes.filter(({ removal }) => removal)
  const others = changes.filter(({ removal }) => !removal)
  // Counts distinct scopes: two changes in sales and one in billing make 2.
  const scopes = new Set(changes.map(({ scope }) => scope)).size

  // One change that may be put back is enough for the button to appear. It only opens the dialog;
  // onPutBack runs on confirmation.
  return (
    <section className="agents-session">
      <header>
        <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
          <CaretIcon />
          <strong>
            {by === you
              ? t('hosted.agents.sessionForYou', { client })
              : t('hosted.agents.sessionFor', { client, who: byName ?? by })}
          </strong>
          <small>{when()}</small>
          <small>{plural(t, COUNTS, changes.length, { scopes: plural(t, SCOPES, scopes) })}</small>
        </button>
        {putBackWords()}
        {changes.some(({ mayPutBack }) => mayPutBack) && (
          <Button variant="quiet" onClick={() => ask(true)}>
            {t('hosted.agents.putBackSession')}
          </Button>
        )}
      </header>
      {isOpen && (
        <List
          label={t('hosted.agents.tabChanges')}
          density="compact"
          groups={[
            { id: 'removals', label: t('hosted.agents.worthALook'), rows: removals.map(row) },
            {
              id: 'others',
              label: removals.length > 0 ? t('hosted.agents.theRest') : '',
              rows: others.map(row),
            },
          ].filter(({ rows }) => rows.length > 0)}
          selectedId={openId}
          onOpen={onOpen}
        />
      )}
      <ConfirmDialog
        open={asks}
        title={t('hosted.agents.putBackTitle', { count: changes.length, client })}
        body={t('hosted.agents.putBackBody')}
        cancelLabel={t('hosted.agents.cancel')}
        confirmLabel={t('hosted.agents.putBackSession')}
        onCancel={() => ask(false)}
        onConfirm={() => {
          ask(false)
          onPutBack()
        }}
      />
    </section>
  )

  function time(at: number): string {
    return clockTime(new Date(at), language)
  }

  // Compares the formatted times, not the numbers, so a session that starts and ends within the
  // same minute is told with one time and not as a span from a time to itself.
  function when(): string {
    const day = dateFormat(language, { day: 'numeric', month: 'short' }).format(from)
    return time(from) === time(to)
      ? t('hosted.agents.sessionAt', { day, from: time(from) })
      : t('hosted.agents.sessionWhen', { day, from: time(from), to: time(to) })
  }

  /** Who put back the last of it, once all of it is. */
  function putBackWords() {
    // Changes without a mark add nothing, so fewer marks than changes means that some still stand:
    // two marks for three changes give null. The reduce has no start value and needs a session
    // with at least one change.
    const marks = changes.flatMap(({ putBack }) => putBack ?? [])
    if (marks.length < changes.length) return null
    const last = marks.reduce((latest, mark) => (mark.at > latest.at ? mark : latest))
    const values = { who: last.byName ?? last.by, when: time(last.at) }
    return (
      <small>{t(last.by === you ? 'hosted.agents.putBackByYou' : 'hosted.agents.putBackBy', values)}</small>
    )
  }

  // The id must come from changeId, as it is matched against openId and handed to onOpen. Parts of
  // the note that are missing are filtered out, so no separator is left hanging.
  function row(change: AgentChange): ListRow {
    const { summary, scopeName, at, removal, putBack } = change
    const note = [scopeName, time(at), putBack && t('hosted.agents.rowPutBack')].filter(Boolean).join(' · ')
    return {
      id: changeId(change),
      text: stepWords(summary, t, language),
      note,
      mark: removal ? <Mark kind="risk" /> : undefined,
    }
  }
}

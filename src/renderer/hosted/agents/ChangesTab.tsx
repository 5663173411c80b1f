/*
 * Reads what agents changed in the last days, narrows it by the filter, gathers it into sessions
 * and shows those as sections, with a reader for the one change that is opened. Failure, loading
 * and an empty answer return early; past them, rows, sessions and shown are derived anew on each
 * render from the answer and the view. Putting back goes to the server scope by scope and ends
 * with a new read, so the list follows the server and is not patched here.
 */
import { useCallback, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { FilterField } from '#renderer/kit/list/filterChoices.ts'
import { ListPage, type ListPageProps } from '#renderer/kit/list/ListPage.tsx'
import { filterOf, FRESH_VIEW, listed } from '#renderer/kit/list/listView.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { AgentChange, AgentsClient } from './agentsClient.ts'
import { ChangeReader } from './ChangeReader.tsx'
import { SessionSection } from './SessionSection.tsx'
import { useAnswered } from './useAnswered.ts'
import { backByScope, changeId, workSessions } from './workSessions.ts'

interface ChangesTabProps extends Pick<SlotProps, 'open'> {
  /**
   * Spread into the ListPage of the early returns too, so the tabs stay within reach while the
   * read is loading or has failed.
   */
  head: Pick<ListPageProps, 'tabs' | 'title'>
  agents: AgentsClient
  /** The account of whoever is signed in. */
  you: string | undefined
  onConnect: () => void
}

/**
 * Both the span asked of the server and the number told when nothing happened in it.
 */
const DAYS = 7

/** What agents have lately changed, by the times at which they worked. */
export function ChangesTab({ head, agents, you, open, onConnect }: ChangesTabProps) {
  const { t, language } = useStrings()
  const { answer: changes, isFailed, again } = useAnswered(useCallback(() => agents.changes(DAYS), [agents]))
  const [view, setView] = useState(FRESH_VIEW)
  // Holds the id and not the change, so after a new read the opened change is looked up in the
  // fresh rows. If the filter hides it, the reader goes as well.
  const [openId, setOpen] = useState<string>()
  const [outcome, setOutcome] = useState('')

  if (isFailed) {
    return (
      <ListPage {...head}>
        <PageState
          state="unreadable"
          what={t('hosted.agents.changes')}
          body={t('hosted.agents.readFailed')}
          onRetry={again}
        />
      </ListPage>
    )
  }
  if (!changes) {
    return (
      <ListPage {...head}>
        <PageState state="loading" />
      </ListPage>
    )
  }
  // Only a server answer without changes ends here. When the filter leaves nothing, the page below
  // keeps its filter, so the person can widen it again.
  if (changes.length === 0) {
    return (
      <ListPage {...head}>
        <PageState
          state="empty"
          title={t('hosted.agents.emptyTitle', { days: DAYS })}
          body={t('hosted.agents.emptyBody')}
          action={{ label: t('hosted.agents.emptyAction'), onPress: onConnect }}
        />
      </ListPage>
    )
  }

  // Used for the search words, the filter and its options alike, so changes without a client
  // gather under one choice.
  const clientOf = ({ via }: AgentChange) => via ?? t('hosted.agents.anAgent')
  const personOf = ({ by, byName }: AgentChange) => byName ?? by
  // Only the first group that listed gives is used, and none counts as no rows. People are
  // filtered by account, not by name, so two with the same name stay apart.
  const [kept] = listed(changes, view, {
    words: (change) => [
      stepWords(change.summary, t, language),
      change.scopeName,
      clientOf(change),
      personOf(change),
    ],
    filterBy: { client: clientOf, person: ({ by }) => by, scope: ({ scope }) => scope },
  })
  const rows = kept?.rows ?? []
  const sessions = workSessions(rows)
  // Follows the order of the sessions, not that of the answer, so the reader steps through the
  // changes as they stand on the page.
  const shown = sessions.flatMap((session) => session.changes)
  const opened = shown.find((change) => changeId(change) === openId)
  // Options are taken from all changes, not from the filtered rows; otherwise choosing one value
  // would make the others vanish.
  const fields: readonly FilterField[] = [
    { id: 'client', label: t('hosted.agents.filterClient'), options: optionsIn(changes, clientOf, clientOf) },
    {
      id: 'person',
      label: t('hosted.agents.filterPerson'),
      options: optionsIn(changes, ({ by }) => by, personOf),
    },
    {
      id: 'scope',
      label: t('hosted.agents.filterScope'),
      options: optionsIn(
        changes,
        ({ scope }) => scope,
        ({ scopeName }) => scopeName,
      ),
    },
  ]

  // Sends one request per scope, all at once. With changes 3 and 2 in sales and 4 in billing, the
  // calls are sales with [2, 3] and billing with [4]. An undefined result means it was put back;
  // the first refusal in scope order is the one told.
  async function putBack(which: readonly AgentChange[]) {
    const scopes = [...backByScope(which)]
    const refusals = await Promise.all(scopes.map(([scope, seqs]) => agents.putBack(scope, seqs)))
    const why = refusals.find((refused) => refused !== undefined)
    setOutcome(why === undefined ? doneWords(scopes.length) : notPutBack(why))
    again()
  }

  return (
    <ListPage
      {...head}
      filter={{
        ...filterOf(view, setView),
        // The rows of each session are always compact.
        onDensity: undefined,
        fields,
        shown: { count: rows.length, total: changes.length },
      }}
    >
      <div className="agents-page">
        <p role="status">{outcome}</p>
        {sessions.length === 0 && (
          <PageState compact state="empty" title={t('hosted.agents.nothingToShow')} />
        )}
        {sessions.map((session, index) => (
          <SessionSection
            key={session.id}
            session={session}
            you={you}
            startsOpen={index === 0}
            openId={openId}
            onOpen={setOpen}
            onPutBack={() => void putBack(session.changes)}
          />
        ))}
      </div>
      {opened && (
        <ChangeReader
          change={opened}
          ids={shown.map(changeId)}
          agents={agents}
          onSelect={setOpen}
          onShow={() => {
            setOpen(undefined)
            open({ scope: opened.address })
          }}
          onPutBack={() => {
            // The reader is closed first, and the outcome is then told in the status line of the
            // page.
            setOpen(undefined)
            void putBack([opened])
          }}
        />
      )}
    </ListPage>
  )

  function doneWords(scopes: number): string {
    return scopes > 1
      ? t('hosted.agents.putBackDoneScopes', { count: scopes })
      : t('hosted.agents.putBackDone')
  }

  // Two reasons have words of their own; any other is set into the general sentence as it came.
  function notPutBack(why: string): string {
    if (why === 'moved') return t('hosted.agents.putBackMoved')
    return why === 'already' ? t('hosted.agents.putBackAlready') : t('hosted.agents.putBackRefused', { why })
  }
}

/** The values that occur, in the order in which they do. */
function optionsIn(
  changes: readonly AgentChange[],
  valueOf: (change: AgentChange) => string,
  labelOf: (change: AgentChange) => string,
) {
  // A Map keeps a repeated value at its first place but takes its latest label, so an account seen
  // first without a name and later with one gives a single option that bears the name.
  const labels = new Map(changes.map((change) => [valueOf(change), labelOf(change)]))
  return [...labels].map(([value, label]) => ({ value, label }))
}

/*
 * Renders one change of an agent in a Preview. The title, the hand that made it and the buttons
 * come from the change already at hand, while the field rows are asked for separately by scope and
 * seq. Nothing is written here: selecting, showing and putting back go to the caller through
 * callbacks.
 */
import '#renderer/kit/list/table.css'
import { useCallback } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'
import { formatMoment } from '#renderer/model/days/dayWords.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import type { ChangedRow } from '#shared/protocol/agentsAnswer.ts'

import { fieldWord, valueWord } from '../changes/changeWords.ts'
import type { AgentChange, AgentsClient } from './agentsClient.ts'
import { useAnswered } from './useAnswered.ts'
import { changeId } from './workSessions.ts'

interface ChangeReaderProps {
  change: AgentChange
  /**
   * Ids as changeId makes them, since the current one is found among them by the same function.
   */
  ids: readonly string[]
  agents: Pick<AgentsClient, 'change'>
  onSelect: (id: string | undefined) => void
  onShow: () => void
  onPutBack: () => void
}

/** One change of an agent, field by field. */
export function ChangeReader({ change, ids, agents, onSelect, onShow, onPutBack }: ChangeReaderProps) {
  const { t, language } = useStrings()
  const { by, byName, via, at, scopeName, mayPutBack } = change
  // Both parts have a fallback: without a byName the account in by is told, and without a via the
  // general word for an agent.
  const hand = t('hosted.agents.by', { who: byName ?? by, client: via ?? t('hosted.agents.anAgent') })
  return (
    <Preview
      size="compact"
      ids={ids}
      currentId={changeId(change)}
      onSelect={onSelect}
      listWord={t('hosted.agents.changes')}
      title={stepWords(change.summary, t, language)}
      foot={
        <div className="agents-page__row">
          <Button onClick={onShow}>{t('hosted.agents.openOnBoard')}</Button>
          {mayPutBack && <Button onClick={onPutBack}>{t('hosted.agents.putBack')}</Button>}
        </div>
      }
    >
      <p className="agents-page__quiet">
        {scopeName}. {hand} · {formatMoment(at, language)}
      </p>
      <Rows key={changeId(change)} change={change} agents={agents} />
      {mayPutBack && <p className="agents-page__quiet">{t('hosted.agents.putBackNote')}</p>}
    </Preview>
  )
}

/**
 * The caller keys this by changeId, so another change mounts it anew and the rows of the former
 * one never stand under the new title.
 */
function Rows({ change: { scope, seq }, agents }: Pick<ChangeReaderProps, 'agents' | 'change'>) {
  const { t } = useStrings()
  // The memoised question stays the same function until the client, scope or seq differs, so a
  // mere render does not hand over a new one.
  const { answer, isFailed, again } = useAnswered(
    useCallback(() => agents.change(scope, seq), [agents, scope, seq]),
  )
  // Failure is tested first, because a failed read that left no answer would otherwise show as
  // loading.
  if (isFailed) return <PageState compact state="unreadable" onRetry={again} />
  if (!answer) return <PageState compact state="loading" />
  if (answer.length === 0) return <p>{t('hosted.agents.nothingToShow')}</p>
  return (
    <table className="kit-table">
      <thead>
        <tr>
          <th>{t('hosted.agents.field')}</th>
          <th>{t('hosted.agents.before')}</th>
          <th>{t('hosted.agents.after')}</th>
        </tr>
      </thead>
      <tbody>
        {answer.map((row, index) => {
          const [before, after] = sides(row)
          return (
            <tr key={index}>
              <th>{row.field === undefined ? row.name : `${row.name}: ${fieldWord(row.field, t)}`}</th>
              <td>{before}</td>
              <td>{after}</td>
            </tr>
          )
        })}
      </tbody>
    </table>
  )

  // An added row has nothing before it, and a removed row shows its name there. So a removed row
  // named Price gives Price on the left and the word for removed on the right; other kinds show
  // both values.
  function sides({ kind, name, field = '', before, after }: ChangedRow): readonly [string, string] {
    if (kind === 'added') return ['', t('hosted.agents.added')]
    if (kind === 'removed') return [name, t('hosted.agents.removed')]
    return [valueWord(before, t, { field }), valueWord(after, t, { field })]
  }
}

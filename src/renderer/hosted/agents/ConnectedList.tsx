/*
 * Lists the tokens and clients that are let in, in one table, and lets the person shut out any of
 * them. The answer is read by the parent and comes in with its retry, so the list holds no copy of
 * it; its only state is the name of an agent that could not be revoked. After a revocation is
 * tried, the parent's read is repeated, and the rows change only through that.
 */
import '#renderer/kit/list/table.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { dateFormat } from '#renderer/model/days/dayWords.ts'
import type { AgentAccess, ConnectedAgents } from '#shared/protocol/agentsAnswer.ts'

import type { AgentsClient } from './agentsClient.ts'
import type { useAnswered } from './useAnswered.ts'

interface ConnectedListProps {
  agents: Pick<AgentsClient, 'revoke'>
  connected: ReturnType<typeof useAnswered<ConnectedAgents>>
}

/** The agents that are let in, each of which can be shut out. */
export function ConnectedList({ agents, connected: { answer, isFailed, again } }: ConnectedListProps) {
  const { t, language } = useStrings()
  // Set from the latest attempt: a failed one leaves the agent's name here for the alert, and a
  // later success clears it.
  const [notRevoked, setNotRevoked] = useState<string>()
  // The kind is kept beside each entry because revoke needs it, and because the row key joins it
  // to the id, so a token and a client with equal ids do not clash.
  const rows = [
    ...(answer?.tokens ?? []).map((access) => ({ kind: 'token', access }) as const),
    ...(answer?.clients ?? []).map((access) => ({ kind: 'client', access }) as const),
  ]
  const title = t('hosted.agents.connected')
  // Without an answer the section stays away while loading and shows a retry on failure. An
  // earlier answer that outlives a failed read does not come in here: its rows stay, with a note
  // above them.
  if (!answer) {
    if (!isFailed) return null
    return (
      <Section title={title}>
        <PageState
          compact
          state="unreadable"
          what={title}
          body={t('hosted.agents.readFailed')}
          onRetry={again}
        />
      </Section>
    )
  }
  // Reads again whether or not the server let go of the agent, so the table shows what the server
  // holds.
  async function revoke(kind: 'client' | 'token', { id, name }: AgentAccess) {
    const isOut = await agents.revoke(kind, id)
    setNotRevoked(isOut ? undefined : name)
    again()
  }
  // The alert about a failed revocation takes precedence over the note about a failed read, so the
  // two are not shown together.
  return (
    <Section title={`${title} · ${rows.length}`}>
      {notRevoked !== undefined && (
        <p role="alert" className="agents-page__refused">
          {t('hosted.agents.revokeFailed', { name: notRevoked })}
        </p>
      )}
      {isFailed && notRevoked === undefined && (
        <p className="agents-page__row">
          {t('hosted.agents.readFailed')}
          <Button size="small" onClick={again}>
            {t('common.tryAgain')}
          </Button>
        </p>
      )}
      {rows.length === 0 ? (
        <p className="agents-page__quiet">{t('hosted.agents.none')}</p>
      ) : (
        <table className="kit-table">
          <tbody>
            {rows.map(({ kind, access }) => (
              <tr key={`${kind} ${access.id}`}>
                <th>{access.name}</th>
                <td>
                  {t(kind === 'token' ? 'hosted.agents.tokenKind' : 'hosted.agents.clientKind', {
                    scopes: scopesOf(access),
                  })}
                </td>
                <td>{moment('hosted.agents.usedAt', access.lastUsedAt) ?? t('hosted.agents.neverUsed')}</td>
                <td>{moment('hosted.agents.endsAt', access.expiresAt) ?? t('hosted.agents.untilRemoved')}</td>
                <td>
                  <Button size="small" onClick={() => void revoke(kind, access)}>
                    {t(kind === 'token' ? 'hosted.agents.revoke' : 'hosted.agents.remove')}
                  </Button>
                </td>
              </tr>
            ))}
          </tbody>
        </table>
      )}
    </Section>
  )

  // The words come in a fixed order, whatever the order of the scopes: ['write', 'read'] still
  // names reading first. Scopes other than these two are not named.
  function scopesOf({ scopes }: AgentAccess): string {
    const named = [
      scopes.includes('read') && t('hosted.agents.read'),
      scopes.includes('write') && t('hosted.agents.write'),
    ].filter((word) => word !== false)
    return named.join(', ').toLocaleLowerCase(language)
  }

  // Gives undefined for a missing time, so that the caller can put its own words there with ??.
  // Only undefined counts as missing; a time of 0 would be formatted.
  function moment(key: string, at: number | undefined): string | undefined {
    if (at === undefined) return undefined
    return t(key, {
      when: dateFormat(language, { day: 'numeric', month: 'short', year: 'numeric' }).format(at),
    })
  }
}

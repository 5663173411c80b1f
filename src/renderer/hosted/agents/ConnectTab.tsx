/*
 * Lays out how an agent is connected: the address to copy, a form for a token, and the list of
 * those already let in. One read of agents.connected serves both form and list: it tells the form
 * whether writing may be granted, fills the list, and is repeated after a token is made or a
 * revocation is tried.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { CopyButton } from '#renderer/kit/buttons/CopyButton.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListPage, type ListPageProps } from '#renderer/kit/list/ListPage.tsx'

import { lacksOf } from '../olderServer/lacksOf.ts'
import type { HostedPage } from '../source/hostedPage.ts'
import type { AgentsClient } from './agentsClient.ts'
import { ConnectedList } from './ConnectedList.tsx'
import { NewToken, type NewTokenProps } from './NewToken.tsx'
import { useAnswered } from './useAnswered.ts'

/**
 * The typed name and its setter belong to the page above; they pass through here as the rest props
 * and on to the form.
 */
interface ConnectTabProps extends Pick<NewTokenProps, 'copyText' | 'nameToken' | 'tokenName'> {
  head: Pick<ListPageProps, 'tabs' | 'title'>
  page: HostedPage
  agents: AgentsClient
  /**
   * When undefined, the button for the app on this computer is left out.
   */
  localAgent: (() => void) | undefined
}

/** How an agent gets to the server, and who is let in already. */
export function ConnectTab({ head, page, agents, copyText, localAgent, ...token }: ConnectTabProps) {
  const { t } = useStrings()
  // The method is handed over detached from agents, so it must not rely on this. Until it has
  // answered, mayWrite counts as false and the form offers no writing.
  const connected = useAnswered(agents.connected)
  const speaking = page.current.connected()?.speaking?.()
  // Only a server whose speaking value is known can be said to lack scripts; while it is
  // undefined, the usual words are shown.
  const hasNoScripts = speaking !== undefined && lacksOf(speaking).includes('agent.scripts')
  return (
    <ListPage {...head}>
      <div className="agents-page">
        <p>{t('hosted.agents.intro')}</p>
        <div className="agents-page__address">
          <TextField readOnly label={t('hosted.agents.address')} value={agents.address} onChange={() => {}} />
          <CopyButton
            text={agents.address}
            copyText={copyText}
            label={t('hosted.agents.copy')}
            copied={t('hosted.agents.copied')}
          />
        </div>
        <p className="agents-page__quiet">
          {t(hasNoScripts ? 'hosted.agents.scriptsOlder' : 'hosted.agents.scripts')}
        </p>
        <div className="agents-page__ways">
          <section>
            <h2>{t('hosted.agents.wayAddress')}</h2>
            <p className="agents-page__quiet">{t('hosted.agents.wayAddressWho')}</p>
            <p>{t('hosted.agents.wayAddressHow')}</p>
          </section>
          <section>
            <h2>{t('hosted.agents.wayToken')}</h2>
            <p className="agents-page__quiet">{t('hosted.agents.wayTokenWho')}</p>
            <NewToken
              {...token}
              agents={agents}
              mayWrite={connected.answer?.mayWrite === true}
              copyText={copyText}
              onMade={connected.again}
            />
          </section>
        </div>
        <ConnectedList agents={agents} connected={connected} />
        <div className="agents-page__row">
          {localAgent && <Button onClick={localAgent}>{t('hosted.agents.localOpen')}</Button>}
          <Button onClick={() => page.showServerPage('/me')}>{t('hosted.agents.accountPage')}</Button>
        </div>
      </div>
    </ListPage>
  )
}

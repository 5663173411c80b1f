import './agents.css'
import { Activity, useState } from 'react'

import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { HostedPage } from '../source/hostedPage.ts'
import { ChangesTab } from './ChangesTab.tsx'
import { ConnectTab } from './ConnectTab.tsx'

export interface AgentsPageProps extends Pick<SlotProps, 'copyText' | 'open'> {
  page: HostedPage
  /** Connects an agent to the app on this computer. */
  localAgent?: (() => void) | undefined
}

/** What agents did on the server, and how they get there. */
export function AgentsPage({ page, localAgent, open, copyText }: AgentsPageProps) {
  const { t } = useStrings()
  const { tab } = usePlace()
  const choose = useChoose()
  const [tokenName, nameToken] = useState('')
  // The form itself guards nothing while the other tab hides it.
  useDraft(tokenName.trim() !== '')
  const inside = page.current.connected()
  const agents = inside?.agents
  if (!agents) return null

  const standing = inside.signedIn?.standing()
  const shown = tab === 'connect' ? tab : 'changes'
  const title = t('hosted.agents.title')
  const connect = () => choose({ tab: 'connect' })
  const head = {
    title,
    tabs: (
      <Tabs
        label={title}
        value={shown}
        onChange={(next) => choose({ tab: next })}
        items={[
          { value: 'changes', label: t('hosted.agents.tabChanges') },
          { value: 'connect', label: t('hosted.agents.tabConnect') },
        ]}
      />
    ),
  }
  return (
    <>
      {/* The secret of a new token is told only once, and is still there when the person comes back to it. */}
      <Activity mode={shown === 'connect' ? 'visible' : 'hidden'}>
        <ConnectTab
          head={head}
          page={page}
          agents={agents}
          copyText={copyText}
          localAgent={localAgent}
          tokenName={tokenName}
          nameToken={nameToken}
        />
      </Activity>
      {shown === 'changes' && (
        <ChangesTab
          head={head}
          agents={agents}
          you={standing?.asked ? standing.who?.subject : undefined}
          open={open}
          onConnect={connect}
        />
      )}
    </>
  )
}

/*
 * Gives the address at which an agent reaches the connected server, in a read-only field, with a
 * link to the person's own page there. Without a connection, or when it offers no agents, nothing
 * is rendered.
 */
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { HostedPage } from '../source/hostedPage.ts'

/** In the dialog that connects an agent: shared work is reached on its server. */
export function AgentPanel({ page }: { page: HostedPage }) {
  const { t } = useStrings()
  const address = page.current.connected()?.agents?.address
  if (address === undefined) return null
  return (
    <>
      <p>{t('hosted.agent.reach', { address })}</p>
      <TextField readOnly label={t('hosted.agent.address')} value={address} onChange={() => {}} />
      <button type="button" className="kit-link" onClick={() => page.showServerPage('/me')}>
        {t('hosted.myPage')}
      </button>
    </>
  )
}

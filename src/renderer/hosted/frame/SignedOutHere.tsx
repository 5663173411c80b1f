import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'

import type { HostedPage } from '../source/hostedPage.ts'

/** Lets somebody sign in beside the dialog in which they write, and then land their words. */
export function SignedOutHere({ page }: { page: HostedPage }) {
  const { t } = useStrings()
  useDrawnOn(page.moved.add)
  const standing = page.current.connected()?.signedIn?.standing()
  if (!standing?.asked || standing.who) return null
  const action = (
    <Button size="small" onClick={page.signIn}>
      {t('hosted.signIn')}
    </Button>
  )
  return <Band tone="problem" title={t('hosted.says.signedOut.none')} action={action} />
}

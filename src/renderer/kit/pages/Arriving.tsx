import '../buttons/buttons.css'
import './pageHosts.css'
import type { ReactNode } from 'react'

import { Dialog } from '../dialogs/Dialog.tsx'
import { useStrings } from '../language/useStrings.ts'
import { PageDialog } from './PageDialog.tsx'

interface Arrival {
  open?: boolean | undefined
}

export function Arriving() {
  const { t } = useStrings()
  return (
    <div role="status" className="kit-arriving">
      <span className="kit-working" aria-hidden />
      {t('common.arriving')}
    </div>
  )
}

export function ArrivingPage({ topInset }: { topInset?: number | undefined }) {
  const { t } = useStrings()
  return (
    <PageDialog open topInset={topInset} aria-label={t('common.arriving')}>
      <div className="kit-arriving__bar" />
      <Arriving />
    </PageDialog>
  )
}

export function ArrivingDialog() {
  return <Dialog open title={<Arriving />} onClose={() => {}} />
}

/** Holds the place of a page whose script is on its way, given the page's own settings. */
export function arrivingPage({
  open,
  windowChrome,
}: Arrival & { windowChrome?: { topInset?: number | undefined } | undefined }): ReactNode {
  return open === false ? null : <ArrivingPage topInset={windowChrome?.topInset} />
}

export function arrivingDialog({ open }: Arrival): ReactNode {
  return open === false ? null : <ArrivingDialog />
}

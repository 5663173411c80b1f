/*
 * Draws a waiting sign on its own, in a page dialog or as the title of a dialog.
 */
import '../buttons/buttons.css'
import './pageHosts.css'
import { Dialog } from '../dialogs/Dialog.tsx'
import { useStrings } from '../language/useStrings.ts'
import { PageDialog } from './PageDialog.tsx'

export function Arriving() {
  const { t } = useStrings()
  return (
    <div role="status" className="kit-arriving">
      <span className="kit-working" aria-hidden />
      {t('common.arriving')}
    </div>
  )
}

export function ArrivingPage() {
  const { t } = useStrings()
  return (
    <PageDialog aria-label={t('common.arriving')}>
      <div className="kit-arriving__bar" />
      <Arriving />
    </PageDialog>
  )
}

/**
 * Closing does nothing here, so the dialog stays until whoever renders it takes it away.
 */
export function ArrivingDialog() {
  return <Dialog open title={<Arriving />} onClose={() => {}} />
}

import { Dialog } from '../dialogs/Dialog.tsx'
import { Field } from '../fields/Field.tsx'
import { TextInput } from '../fields/TextInput.tsx'
import { useStrings } from '../language/useStrings.ts'

/** The link to the place on screen, or the text key that says why there is none. */
export type ShareAnswer = { readonly link: string } | { readonly refused: 'share.noAddress' }

export interface ShareLinkDialogProps {
  /** Open while there is one. */
  answer?: ShareAnswer | undefined
  onCopy: () => void
  onClose: () => void
  onSaveCopy?: (() => void) | undefined
  /** Where the source keeps the work, in its own words. */
  place?: string | undefined
  /** An example is visited. */
  example?: boolean | undefined
}

export function ShareLinkDialog({ answer, ...given }: ShareLinkDialogProps) {
  if (!answer) return null
  return 'link' in answer ? <Link link={answer.link} {...given} /> : <NoLink {...given} />
}

type Given = Omit<ShareLinkDialogProps, 'answer'>

function Link({ link, onCopy, onClose }: Given & { link: string }) {
  const { t } = useStrings()
  return (
    <Dialog
      open
      title={t('share.title')}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.close'), onClick: onClose },
        outcome: { label: t('share.copy'), onClick: onCopy },
      }}
    >
      <p>{t('share.what')}</p>
      <Field label={t('share.linkLabel')}>
        {(ties) => <TextInput {...ties} readOnly value={link} onFocus={({ target }) => target.select()} />}
      </Field>
    </Dialog>
  )
}

function NoLink({ onClose, onSaveCopy, place, example = false }: Given) {
  const { t } = useStrings()

  function why() {
    if (example) return t('share.example')
    return place ? t('share.noAddressAt', { place }) : t('share.noAddress')
  }
  function saveCopy() {
    onClose()
    onSaveCopy?.()
  }

  return (
    <Dialog
      open
      title={t('share.noLinkTitle')}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.close'), onClick: onClose },
        outcome:
          !example && onSaveCopy ? { label: t('menu.exportWorkingFile'), onClick: saveCopy } : undefined,
      }}
    >
      <p>{why()}</p>
      {!example && <p>{t('share.handOver')}</p>}
    </Dialog>
  )
}

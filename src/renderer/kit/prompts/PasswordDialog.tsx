import './prompts.css'
import { type ReactNode, useState } from 'react'

import { Dialog } from '../dialogs/Dialog.tsx'
import { DialogChoices } from '../dialogs/DialogChoices.tsx'
import { Field } from '../fields/Field.tsx'
import { TextInput } from '../fields/TextInput.tsx'
import { useStrings } from '../language/useStrings.ts'

export interface PasswordAnswer {
  password: string
  /** The copy is to leave out who people are. */
  withoutNames: boolean
}

export interface PasswordDialogProps {
  open: boolean
  /** Closing a copy with a new password, or opening one that has it. */
  mode: 'set' | 'enter'
  /** Why the last password did not do. */
  error?: string | undefined
  about?: SealedAbout | undefined
  /** Saving a file is a download here. */
  downloads?: boolean | undefined
  onCancel: () => void
  onConfirm: (answer: PasswordAnswer) => void
}

export interface SealedAbout {
  /** What is copied. */
  name?: string | undefined
  /** What the copy holds, in words. */
  holds?: string | undefined
  /** The file that is opened. */
  file?: string | undefined
}

/** What is typed here lives no longer than the dialog. */
export function PasswordDialog({ open, mode, ...given }: PasswordDialogProps) {
  if (!open) return null
  return mode === 'set' ? <NewPassword {...given} /> : <KnownPassword {...given} />
}

type FormProps = Omit<PasswordDialogProps, 'open' | 'mode'>

function NewPassword({ about, downloads = false, onCancel, onConfirm }: FormProps) {
  const { t } = useStrings()
  const [password, setPassword] = useState('')
  const [repeated, setRepeated] = useState('')
  const [people, choosePeople] = useState<'named' | 'without'>('named')
  const ready = password !== '' && repeated === password
  const mismatch = repeated !== '' && repeated !== password
  const withoutNames = people === 'without'

  return (
    <Dialog
      open
      size="m"
      title={t('seal.setTitle', { name: about?.name ?? t('common.organisation') })}
      onClose={onCancel}
      onSubmit={() => ready && onConfirm({ password, withoutNames })}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onCancel },
        outcome: {
          label: downloads ? t('seal.confirmDownload') : t('seal.confirmSet'),
          type: 'submit',
          disabled: !ready,
        },
      }}
    >
      {about?.holds && <p>{t('seal.setBody', { holds: about.holds })}</p>}
      <PasswordField
        autoFocus
        label={t('seal.password')}
        fills="new-password"
        value={password}
        onChange={setPassword}
      />
      <PasswordField
        label={t('seal.repeat')}
        fills="new-password"
        value={repeated}
        onChange={setRepeated}
        error={mismatch && t('seal.mismatch')}
      />
      <p>{t('seal.setWarning')}</p>
      <div className="kit-prompt__choice">
        <p aria-hidden>{t('seal.people')}</p>
        <DialogChoices
          label={t('seal.people')}
          value={people}
          onChange={choosePeople}
          options={[
            { value: 'named', label: t('seal.peopleNamed') },
            {
              value: 'without',
              label: t('seal.peopleWithout'),
              effect: withoutNames ? t('seal.withoutNames') : t('seal.peopleWithoutHint'),
            },
          ]}
        />
      </div>
    </Dialog>
  )
}

function KnownPassword({ about, error, onCancel, onConfirm }: FormProps) {
  const { t } = useStrings()
  const [password, setPassword] = useState('')
  return (
    <Dialog
      open
      title={t('seal.enterTitle', { name: about?.file ?? t('seal.thisFile') })}
      onClose={onCancel}
      onSubmit={() => password !== '' && onConfirm({ password, withoutNames: false })}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onCancel },
        outcome: { label: t('seal.confirmEnter'), type: 'submit', disabled: password === '' },
      }}
    >
      <p>{t('seal.enterBody')}</p>
      <PasswordField
        autoFocus
        label={t('seal.password')}
        fills="current-password"
        value={password}
        onChange={setPassword}
        error={error}
      />
    </Dialog>
  )
}

interface PasswordFieldProps {
  label: string
  /** What the person's password keeper does here. */
  fills: 'new-password' | 'current-password'
  value: string
  onChange: (password: string) => void
  error?: ReactNode
  autoFocus?: boolean
}

function PasswordField({ label, fills, error, onChange, ...given }: PasswordFieldProps) {
  return (
    <Field label={label} error={error}>
      {(ties) => (
        <TextInput
          {...given}
          {...ties}
          type="password"
          autoComplete={fills}
          onChange={(change) => onChange(change.target.value)}
        />
      )}
    </Field>
  )
}

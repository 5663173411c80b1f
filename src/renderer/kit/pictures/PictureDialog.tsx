import './pictureDialog.css'
import { type ReactNode, useState } from 'react'

import { reasonIn } from '#shared/words/reasonOf.ts'

import { WritingDialog } from '../dialogs/WritingDialog.tsx'
import { FieldText } from '../fields/FieldText.tsx'
import { Tick } from '../fields/Tick.tsx'
import { useStrings } from '../language/useStrings.ts'
import { isRefused } from './pictureRefused.ts'

export interface PictureDialogProps {
  open?: boolean
  /** What is pictured. */
  name: string
  about?: ReactNode
  /** The options of this picture. */
  children?: ReactNode
  titleBlock?: TitleBlockPart | undefined
  warning?: string | undefined
  facts?: ReactNode
  preview?: ReactNode
  /** Answers when the picture has been handed over. */
  onSave: () => Promise<void>
  onClose: () => void
  /** The caller is busy. */
  working?: boolean
  /** The caller closes the dialog once it has saved. */
  closesItself?: boolean
  saveWord?: string | undefined
  /** Words a failure. */
  failed?: (message: string) => string
}

interface TitleBlockPart {
  on: boolean
  onChange: (on: boolean) => void
  fields: (disabled: boolean) => ReactNode
  label?: string
  hint?: string
}

/** Asks how a picture is to look, and saves it. */
export function PictureDialog({
  open = true,
  name,
  about,
  children,
  titleBlock,
  warning,
  facts,
  preview,
  onSave,
  onClose,
  working = false,
  closesItself = false,
  saveWord,
  failed,
}: PictureDialogProps) {
  const { t } = useStrings()
  const [saving, setSaving] = useState(false)
  const [failure, setFailure] = useState<string>()
  const busy = saving || working

  async function save() {
    if (closesItself) return onSave()
    setSaving(true)
    setFailure(undefined)
    try {
      await onSave()
      onClose()
    } catch (cause) {
      const message = isRefused(cause) ? t('kit.picture.refused') : reasonIn(cause, t)
      setFailure(failed?.(message) ?? t('kit.picture.failed', { message }))
    } finally {
      setSaving(false)
    }
  }

  if (!open) return null
  return (
    <WritingDialog
      size={preview ? 'l' : 'm'}
      title={t('kit.picture.title', { name })}
      onClose={onClose}
      working={busy}
      error={failure}
      cancelLabel={t('kit.focused.cancel')}
      outcome={{
        label: saving ? t('kit.picture.busy') : (saveWord ?? t('kit.picture.save')),
        onClick: () => void save(),
        working: busy,
      }}
    >
      <div className="kit-picture" data-preview={preview ? '' : undefined}>
        <div className="kit-picture__options">
          {about}
          {children}
          {titleBlock && <TitleBlock {...titleBlock} busy={busy} />}
          {warning && (
            <p className="kit-picture__warning" role="status">
              {warning}
            </p>
          )}
          {facts && <FieldText>{facts}</FieldText>}
        </div>
        {preview && <div className="kit-picture__preview">{preview}</div>}
      </div>
    </WritingDialog>
  )
}

function TitleBlock({ on, onChange, fields, label, hint, busy }: TitleBlockPart & { busy: boolean }) {
  const { t } = useStrings()
  return (
    <div className="kit-picture__titleblock">
      <Tick
        label={label ?? t('kit.picture.titleBlock')}
        hint={hint ?? t('kit.picture.titleBlockHint')}
        checked={on}
        disabled={busy}
        onChange={onChange}
      />
      {fields(!on || busy)}
    </div>
  )
}

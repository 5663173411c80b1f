import './description.css'
import { type KeyboardEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PencilIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'

import { MarkdownField, type MarkdownFieldProps } from './MarkdownField.tsx'

export interface DescriptionPressProps extends Pick<MarkdownFieldProps, 'label' | 'onChange'> {
  text: string
  /** Shown in place of a long text. */
  summary?: string | undefined
  /** The text can only be read. */
  locked: boolean
  onOpenPage?: (() => void) | undefined
  openPageLabel?: string | undefined
  /** Invites to write where there is no text yet. */
  addLabel?: string | undefined
}

/** A short description, which opens to be written where it stands. */
export function DescriptionPress({
  text,
  label,
  summary,
  locked,
  onChange,
  onOpenPage,
  openPageLabel,
  addLabel,
}: DescriptionPressProps) {
  const { t } = useStrings()
  const [writing, setWriting] = useState<boolean>()
  const words = summary || text
  if (locked) return words ? <p className="rec-description">{words}</p> : null

  if (writing) {
    const leaveByKey = (key: KeyboardEvent) => {
      if (key.key !== 'Escape') return
      claimKey(key)
      setWriting(false)
    }
    return (
      <div className="rec-description" data-shortcuts-ignore="" onKeyDown={leaveByKey}>
        <MarkdownField
          value={text}
          label={label}
          autoFocus
          onChange={onChange}
          onOpenDocumentation={onOpenPage}
        />
        <Button variant="quiet" size="small" onClick={() => setWriting(false)}>
          {t('field.descriptionDone')}
        </Button>
      </div>
    )
  }
  const write = t('field.writeDescription')
  return (
    <div className="rec-description">
      <button
        type="button"
        className="rec-description__press"
        data-empty={words === '' || undefined}
        aria-label={words ? `${write}: ${words}` : undefined}
        // The field took this button's place and had the focus; the button takes both back.
        autoFocus={writing === false}
        onClick={() => setWriting(true)}
      >
        <span>{words || addLabel || t('field.addDescription')}</span>
        <PencilIcon size={12} />
      </button>
      {onOpenPage && openPageLabel && <PanelLink onPress={onOpenPage}>{openPageLabel}</PanelLink>}
    </div>
  )
}

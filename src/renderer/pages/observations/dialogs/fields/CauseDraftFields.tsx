import type { KeyboardEvent, ReactNode } from 'react'

import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { claimKey, commandKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { CauseDraft } from '../../forms/causeFromDraft.ts'
import { StrengthSelect } from './StrengthSelect.tsx'

interface CauseDraftFieldsProps {
  readonly draft: CauseDraft
  readonly onChange: (draft: CauseDraft) => void
  /** What is wrong with the title. */
  readonly problem?: string | undefined
  /** Enter in the title says that the cause is written, and not the form around it. */
  readonly onEnter?: () => void
  /** Stands under the title: what looks the same. */
  readonly children?: ReactNode
}

/** A cause while it is written. */
export function CauseDraftFields({ draft, onChange, problem, onEnter, children }: CauseDraftFieldsProps) {
  const { t } = useStrings()
  const change = (said: Partial<CauseDraft>) => onChange({ ...draft, ...said })
  return (
    <>
      <TextField
        label={t('observation.titleField')}
        required
        hint={t('observation.causeTitleExample')}
        error={problem}
        autoFocus
        autoComplete="off"
        value={draft.title}
        onChange={(title) => change({ title })}
        onKeyDown={(key: KeyboardEvent) => {
          if (!onEnter || key.key !== 'Enter' || commandKey(key)) return
          claimKey(key)
          onEnter()
        }}
        data-testid="cause-draft-title"
      />
      {children}
      <TextField
        label={t('observation.causeWhy')}
        hint={t('observation.causeWhyExample')}
        rows={2}
        value={draft.why}
        onChange={(why) => change({ why })}
        data-testid="cause-draft-why"
      />
      <Switch
        label={t('observation.causeRoot')}
        checked={draft.root}
        onChange={(isRoot) => change({ root: isRoot })}
      />
      <StrengthSelect
        label={t('observation.causeStrength')}
        hint={t('observation.causeStrengthExample')}
        value={draft.strength}
        onChange={(strength) => change({ strength })}
      />
    </>
  )
}

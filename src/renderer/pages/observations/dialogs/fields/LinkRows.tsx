import './formParts.css'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'

import { StrengthSelect } from './StrengthSelect.tsx'

/** A cause that a form links, with how strongly. */
export interface LinkRow {
  readonly key: string
  readonly label: string
  readonly root: boolean
  /** It is made with the form. */
  readonly isNew?: boolean
  /** What it is to the record of the form. */
  readonly role?: string
  /** The form is about this link. */
  readonly fixed?: boolean
  readonly strength: CauseStrength
}

interface LinkRowsProps {
  readonly label: string
  readonly rows: readonly LinkRow[]
  /** Said where there are none. */
  readonly empty?: string
  readonly onStrength: (key: string, strength: CauseStrength) => void
  readonly onRemove: (key: string) => void
}

export function LinkRows({ label, rows, empty, onStrength, onRemove }: LinkRowsProps) {
  const { t } = useStrings()
  if (rows.length === 0) return <p className="obs-links__none">{empty}</p>
  return (
    <ul className="obs-links" aria-label={label}>
      {rows.map(({ key, label: name, root, isNew, role, fixed, strength }) => (
        <li key={key} data-testid="form-link-row">
          <span>
            {name}
            {isNew && <small>{t('observation.formKindNew')}</small>}
            {root && <small>{t('observation.rootCause')}</small>}
            {role && <small>{role}</small>}
          </span>
          <StrengthSelect
            compact
            label={t('observation.formStrengthOf', { name })}
            value={strength}
            onChange={(next) => onStrength(key, next)}
          />
          {!fixed && (
            <IconButton
              size="small"
              label={t('observation.formRemoveRow', { name })}
              onClick={() => onRemove(key)}
            >
              <CloseIcon size={14} />
            </IconButton>
          )}
        </li>
      ))}
    </ul>
  )
}

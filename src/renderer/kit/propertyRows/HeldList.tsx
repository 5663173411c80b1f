import './heldList.css'
import type { ReactNode } from 'react'

import { IconButton } from '../buttons/IconButton.tsx'
import { NameLink } from '../buttons/NameLink.tsx'
import { CloseIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'

interface HeldRow {
  readonly id: string
  readonly name: string
  /** Beside the name. */
  readonly note?: string | undefined
  /** The note says that something is not as it should be. */
  readonly warns?: boolean
  readonly onOpen?: (() => void) | undefined
  /** Where that leads. */
  readonly openTip?: string
  /** Absent where it is said in another scope, or may not be changed. */
  readonly onTakeOff?: (() => void) | undefined
}

interface HeldListProps {
  readonly label: string
  readonly rows: readonly HeldRow[]
  /** Said where there are none. */
  readonly none?: string | undefined
  /** The way to add one, and what else there is to say. */
  readonly children?: ReactNode
  readonly 'data-guide'?: string
}

/** What is linked to a record, under its label. */
export function HeldList({ label, rows, none, children, 'data-guide': guide }: HeldListProps) {
  const { t } = useStrings()
  return (
    <div className="kit-held" role="group" aria-label={label} data-guide={guide}>
      <span className="kit-held__label">{label}</span>
      <div>
        {rows.length === 0 && none && <p>{none}</p>}
        {rows.map(({ id, name, note, warns, onOpen, openTip, onTakeOff }) => (
          <div key={id} className="kit-held__row">
            <span>
              {onOpen ? <NameLink name={name} title={openTip} onPress={onOpen} /> : name}
              {note && <small data-warns={warns || undefined}> {note}</small>}
            </span>
            {onTakeOff && (
              <IconButton size="small" label={t('kit.takeOff', { name })} onClick={onTakeOff}>
                <CloseIcon size={12} />
              </IconButton>
            )}
          </div>
        ))}
        {children}
      </div>
    </div>
  )
}

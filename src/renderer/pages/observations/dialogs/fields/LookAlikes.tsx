import './formParts.css'
import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'

interface LookAlikesProps {
  readonly title: string
  readonly rows: readonly {
    readonly id: string
    readonly label: string
    readonly note?: string | undefined
    readonly tip: string
  }[]
  /** What can be done with one of them instead of writing it again. */
  readonly act: { readonly label: string; readonly icon?: ReactNode }
  readonly onUse: (id: string) => void
}

/** What is there already and looks the same, offered while somebody types. */
export function LookAlikes({ title, rows, act, onUse }: LookAlikesProps) {
  // The box stays, so that what comes into it is read out.
  return (
    <div role="status" className="obs-alike" data-empty={rows.length === 0 || undefined}>
      {rows.length > 0 && (
        <>
          <strong>{title}</strong>
          <ul>
            {rows.map(({ id, label, note, tip }) => (
              <li key={id}>
                <span>
                  {label}
                  {note && <small> · {note}</small>}
                </span>
                <Button size="small" icon={act.icon} title={tip} onClick={() => onUse(id)}>
                  {act.label}
                </Button>
              </li>
            ))}
          </ul>
        </>
      )}
    </div>
  )
}

/*
 * Draws a heading between rows, with an optional count, fold button and checkbox. It keeps no
 * state: folding and ticking only call back, and the heading changes when the parent passes new
 * values. Hiding the rows of a folded group is likewise left to the parent, as they are not
 * children of this element.
 */
import '#renderer/kit/fields/tick.css'
import type { CSSProperties, ReactNode } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'

/** How far a row or heading is moved in. */
export type RowLevel = 0 | 1 | 2

interface TimeAxisGroupProps {
  readonly label: string
  readonly count?: string | undefined
  readonly level?: RowLevel
  /** Present where the group folds. */
  readonly fold?: { readonly folded: boolean; readonly onToggle: () => void }
  readonly switched?:
    | { readonly label: string; readonly on: boolean; readonly onChange: (on: boolean) => void }
    | undefined
}

/** A heading among the rows of an axis. */
export function TimeAxisGroup({ label, count, level = 0, fold, switched }: TimeAxisGroupProps) {
  // Built once for both branches below, so that a heading reads the same whether it folds or not.
  // An absent count draws nothing, but "0" is shown.
  const words: ReactNode = (
    <>
      {label} {count !== undefined && <small>{count}</small>}
    </>
  )
  return (
    <div
      className="axis__group"
      data-level={level || undefined}
      data-folded={fold?.folded || undefined}
      style={{ '--axis-level': level } as CSSProperties}
    >
      <h2>
        {fold ? (
          <button type="button" aria-expanded={!fold.folded} onClick={fold.onToggle}>
            <CaretIcon size={10} />
            {words}
          </button>
        ) : (
          words
        )}
      </h2>
      {switched && (
        <label>
          <input
            type="checkbox"
            className="kit-tick"
            checked={switched.on}
            onChange={({ target }) => switched.onChange(target.checked)}
          />
          {switched.label}
        </label>
      )}
    </div>
  )
}

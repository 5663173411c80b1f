import { type ReactNode, useState } from 'react'

import type { Element } from '#renderer/model/kinds/element.ts'

import { useSheetParts } from '../sheetParts.ts'
import { NameField } from './NameField.tsx'
import { useNaming } from './useNaming.ts'

interface RowNameProps {
  readonly element: Element
  /** Whether what lies inside it is shown; absent where nothing does. */
  readonly expanded?: boolean | undefined
  readonly children: ReactNode
}

/** The name of an area or a row: a press that selects it, or the field in which it is typed. */
export function RowName({ element: { id, name }, expanded, children }: RowNameProps) {
  const { locatedId, selection } = useSheetParts()
  const { namingId, endNaming } = useNaming()
  // The keyboard goes on from the name that it has just left.
  const [leftByKey, setLeftByKey] = useState(false)
  if (namingId === id) {
    return (
      <NameField
        elementId={id}
        name={name}
        onNamed={(typed, end) => {
          setLeftByKey(end !== 'left')
          endNaming(id, typed, end)
        }}
      />
    )
  }
  return (
    <button
      type="button"
      className="sheet-row__name"
      title={name}
      autoFocus={leftByKey && namingId === undefined}
      data-element-id={id}
      data-located={locatedId === id || undefined}
      data-walk=""
      aria-expanded={expanded}
      aria-current={selection.selectedId === id || undefined}
      onClick={() => selection.select(id)}
    >
      {children}
    </button>
  )
}

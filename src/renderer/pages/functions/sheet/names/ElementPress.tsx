import type { ReactNode } from 'react'

import type { Element } from '#renderer/model/kinds/element.ts'

import { useSheetParts } from '../sheetParts.ts'

interface ElementPressProps {
  readonly element: Element
  /** What is heard in place of the name. */
  readonly label?: string | undefined
  readonly outside?: boolean
  readonly heading?: boolean
  readonly children?: ReactNode
}

/** A name that selects its element. */
export function ElementPress({ element, label, outside, heading, children }: ElementPressProps) {
  const { locatedId, selection } = useSheetParts()
  const { id, name } = element
  return (
    <button
      type="button"
      className="sheet-press"
      title={name}
      aria-label={label}
      aria-current={selection.selectedId === id || undefined}
      data-element-id={id}
      data-located={locatedId === id || undefined}
      data-outside={outside || undefined}
      data-heading={heading || undefined}
      onClick={() => selection.select(id)}
    >
      {children ?? name}
    </button>
  )
}

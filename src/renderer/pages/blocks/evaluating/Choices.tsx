import type { ReactNode } from 'react'

import { Tick } from '#renderer/kit/fields/Tick.tsx'

interface ChoicesProps {
  readonly legend: string
  readonly items: readonly { readonly id: string; readonly name: string }[]
  readonly ticked: readonly string[]
  readonly onToggle: (id: string, isOn: boolean) => void
  readonly readOnly?: boolean
  /** Stands beside an item. */
  readonly beside?: (item: { readonly id: string; readonly name: string }) => ReactNode
}

export function Choices({ legend, items, ticked, onToggle, readOnly, beside }: ChoicesProps) {
  return (
    <fieldset className="blocks-choices">
      <legend>{legend}</legend>
      {items.map((item) => (
        <span key={item.id}>
          <Tick
            label={item.name}
            disabled={readOnly}
            checked={ticked.includes(item.id)}
            onChange={(isOn) => onToggle(item.id, isOn)}
          />
          {beside?.(item)}
        </span>
      ))}
    </fieldset>
  )
}

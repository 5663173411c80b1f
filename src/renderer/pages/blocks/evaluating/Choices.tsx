import '#renderer/kit/list/tick.css'
import type { ReactNode } from 'react'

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
          <label>
            <input
              type="checkbox"
              className="kit-tick"
              disabled={readOnly}
              checked={ticked.includes(item.id)}
              onChange={({ target }) => onToggle(item.id, target.checked)}
            />
            {item.name}
          </label>
          {beside?.(item)}
        </span>
      ))}
    </fieldset>
  )
}

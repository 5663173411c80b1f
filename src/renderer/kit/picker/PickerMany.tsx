import './picker.css'
import { useRef } from 'react'

import { CloseIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { focusLeaves } from '../surfaces/focusLeaves.ts'
import { Picker, type PickerProps } from './Picker.tsx'
import type { PickerOption } from './pickerRows.ts'

const MOST_LISTED = 12

interface PickerManyProps extends Pick<
  PickerProps,
  'autoFocus' | 'createLabel' | 'onCreate' | 'placeholder' | 'posture'
> {
  label: string
  chosen: readonly PickerOption[]
  options: readonly PickerOption[]
  onAdd: (id: string) => void
  onRemove: (id: string) => void
  /** Escape was pressed, or the focus has gone elsewhere. */
  onDone?: ((focusGone: boolean) => void) | undefined
}

/** Chooses several of many: those chosen stand above the field. */
export function PickerMany({
  label,
  chosen,
  options,
  onAdd,
  onRemove,
  onDone,
  autoFocus = true,
  ...picker
}: PickerManyProps) {
  const { t } = useStrings()
  const held = new Set(chosen.map(({ id }) => id))
  const block = useRef<HTMLDivElement>(null)
  const remove = (id: string) => {
    // The button goes with its entry, and would take the focus with it.
    block.current?.querySelector('input')?.focus()
    onRemove(id)
  }
  return (
    <div ref={block} className="kit-picker-many" onBlur={(blur) => focusLeaves(blur) && onDone?.(true)}>
      {chosen.length > 0 && (
        <ul aria-label={label}>
          {chosen.map(({ id, label: name, detail }) => (
            <li key={id} title={detail}>
              <span>{name}</span>
              <button
                type="button"
                aria-label={t('kit.picker.remove', { name })}
                onMouseDown={(press) => press.preventDefault()}
                onClick={() => remove(id)}
              >
                <CloseIcon size={12} />
              </button>
            </li>
          ))}
        </ul>
      )}
      <Picker
        {...picker}
        label={label}
        options={options.filter(({ id }) => !held.has(id))}
        autoFocus={autoFocus}
        maxShown={MOST_LISTED}
        partOfForm
        onPick={({ id }) => onAdd(id)}
        onEscape={onDone && (() => onDone(false))}
      />
    </div>
  )
}

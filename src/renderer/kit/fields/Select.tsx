import './input.css'
import './select.css'
import { type ComponentProps, type FocusEvent, type KeyboardEvent, useId, useState } from 'react'

import { CaretIcon } from '../icons/ActIcons.tsx'
import { chordHeld } from '../keys/keyClaims.ts'
import { ownedBy } from '../surfaces/focusLeaves.ts'
import { SurfacePopover } from '../surfaces/SurfacePopover.tsx'
import { useFocusBack } from '../surfaces/useFocusBack.ts'
import type { Option } from './optionKeys.ts'
import { Options } from './Options.tsx'

const OPENS = ['ArrowDown', 'ArrowUp', 'Enter', ' ']

export interface SelectProps extends Omit<
  ComponentProps<'button'>,
  'ref' | 'type' | 'value' | 'onChange' | 'onBlur' | 'onKeyDown' | 'onClick' | 'children'
> {
  value: string
  options: readonly Option[]
  onChange: (value: string) => void
  /** The focus has left the select, and not only for its list. */
  onBlur?: (() => void) | undefined
  /** Hears the keys that do not open the list. */
  onKeyDown?: ((key: KeyboardEvent) => void) | undefined
  required?: boolean | undefined
  /** Its list is open from the start, for somebody who has just asked to choose. */
  startOpen?: boolean | undefined
  /** The list has closed, and the value is still the same. */
  onDismiss?: (() => void) | undefined
  /** Takes the height of a property row. */
  'data-fit'?: boolean | undefined
  'data-guide'?: string | undefined
}

export function Select({
  value,
  options,
  onChange,
  onBlur,
  onKeyDown,
  required,
  startOpen = false,
  onDismiss,
  ...given
}: SelectProps) {
  const ownId = useId()
  const id = given.id ?? ownId
  const [control, setControl] = useState<HTMLButtonElement | null>(null)
  const [open, setOpen] = useState(startOpen)
  useFocusBack(open, control)

  const held = options.findIndex((option) => option.value === value)
  const dismiss = () => {
    setOpen(false)
    onDismiss?.()
  }
  const choose = (index: number) => {
    const chosen = options[index]
    if (chosen?.disabled) return
    if (!chosen || chosen.value === value) return dismiss()
    setOpen(false)
    onChange(chosen.value)
  }
  const pressKey = (key: KeyboardEvent) => {
    // With Ctrl or Cmd a key belongs to the form around the select.
    if (!OPENS.includes(key.key) || chordHeld(key)) return onKeyDown?.(key)
    key.preventDefault()
    setOpen(true)
  }
  const leave = (blur: FocusEvent) => {
    if (open) blur.stopPropagation()
    else onBlur?.()
  }
  return (
    <>
      <button
        {...given}
        ref={setControl}
        id={id}
        type="button"
        role="combobox"
        className="kit-input"
        value={value}
        data-open={open || undefined}
        aria-haspopup="listbox"
        aria-expanded={open}
        aria-controls={open ? `${id}-options` : undefined}
        aria-required={required}
        onClick={() => setOpen(true)}
        onKeyDown={pressKey}
        onBlur={leave}
      >
        {/* Blanks set a label in under others, which are not seen here. */}
        <span className="kit-select__choice">{options[held]?.label.trimStart()}</span>
        <CaretIcon />
      </button>
      {open && control && (
        <SurfacePopover
          open
          anchorEl={control}
          anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
          onClose={dismiss}
          slotProps={{ paper: { ...ownedBy(id), style: { minWidth: control.offsetWidth } } }}
        >
          <Options
            id={`${id}-options`}
            label={given['aria-label'] ?? control.labels[0]?.textContent}
            options={options}
            held={held}
            onChoose={choose}
            onLeave={dismiss}
          />
        </SurfacePopover>
      )}
    </>
  )
}

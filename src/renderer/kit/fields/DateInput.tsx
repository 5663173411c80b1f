import './input.css'
import './dateInput.css'
import { type ComponentProps, type FocusEvent, type KeyboardEvent, useId, useState } from 'react'

import { missingOfDay, typedDayIn } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'

import { leaveAsked } from '../drafts/leaveWithDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { CalendarIcon } from '../icons/ActIcons.tsx'
import { claimKey } from '../keys/keyClaims.ts'
import { useStrings } from '../language/useStrings.ts'
import { focusLeaves, ownedBy } from '../surfaces/focusLeaves.ts'
import { SurfacePopover } from '../surfaces/SurfacePopover.tsx'
import { useFocusBack } from '../surfaces/useFocusBack.ts'
import { Calendar } from './Calendar.tsx'
import { FieldText } from './FieldText.tsx'
import { useDayText } from './useDayText.ts'
import { useHeldAnswer } from './useHeldAnswer.ts'

export interface DateInputProps extends Omit<
  ComponentProps<'input'>,
  'ref' | 'type' | 'value' | 'min' | 'max' | 'onChange' | 'onBlur' | 'onKeyDown'
> {
  /** A stored day, or the empty text. */
  value: string
  onChange: (day: string) => void
  /** They bound what the calendar offers; a typed day is the caller's to judge. */
  min?: string | undefined
  max?: string | undefined
  onBlur?: (() => void) | undefined
  onKeyDown?: ((key: KeyboardEvent) => void) | undefined
  /** Takes the height of a property row. */
  'data-fit'?: boolean | undefined
  'data-guide'?: string | undefined
}

const MISSING_WORDS = {
  day: 'kit.date.noSuchDay',
  form: 'kit.date.unread',
  year: 'kit.date.noYear',
} as const

export function DateInput({
  value,
  onChange,
  min,
  max,
  onBlur,
  onKeyDown,
  disabled,
  'data-fit': fit,
  'data-guide': guide,
  ...given
}: DateInputProps) {
  const { t, language } = useStrings()
  const ownId = useId()
  const id = given.id ?? ownId
  const [box, setBox] = useState<HTMLElement | null>(null)
  const [input, setInput] = useState<HTMLInputElement | null>(null)
  const [open, setOpen] = useState(false)
  const { text, isHalf, write, show } = useDayText(value, language)
  const half = useHeldAnswer(input, isHalf)
  useFocusBack(open, input)
  // A whole day has been handed on.
  useDraft(isHalf)

  const type = (typed: string, caretAtEnd: boolean) => {
    const day = typed.trim() === '' ? '' : typedDayIn(typed, language)
    write(typed, caretAtEnd ? undefined : day)
    if (day !== undefined && day !== value) onChange(day)
  }
  const take = (day: string) => {
    setOpen(false)
    show(day)
    if (day !== value) onChange(day)
  }
  const pressKey = (key: KeyboardEvent) => {
    if (isHalf && key.key === 'Enter') {
      claimKey(key)
      return half.ask()
    }
    if (!key.altKey || key.key !== 'ArrowDown') return onKeyDown?.(key)
    key.preventDefault()
    setOpen(true)
  }
  const leave = (blur: FocusEvent) => {
    if (open) return blur.stopPropagation()
    if (!focusLeaves(blur) || leaveAsked()) return
    if (isHalf) return half.askOnceLetGo()
    show(value)
    onBlur?.()
  }
  return (
    <>
      <div
        ref={setBox}
        className="kit-input kit-date"
        data-fit={fit}
        data-guide={guide}
        data-half-day={isHalf || undefined}
        data-open={open || undefined}
        onBlur={leave}
      >
        <input
          placeholder={t('kit.date.format')}
          // A day that is suggested goes with the first key; half a day wants the rest.
          onFocus={({ target }) => !isHalf && target.select()}
          {...given}
          {...(half.isAsked && { 'aria-invalid': true, 'aria-describedby': `${id}-missing` })}
          ref={setInput}
          id={id}
          type="text"
          inputMode="numeric"
          autoComplete="off"
          spellCheck={false}
          disabled={disabled}
          value={text}
          onChange={({ target }) => type(target.value, target.selectionEnd === target.value.length)}
          onKeyDown={pressKey}
        />
        <button
          type="button"
          title={t('kit.date.choose')}
          aria-label={t('kit.date.choose')}
          aria-haspopup="dialog"
          aria-expanded={open}
          disabled={disabled}
          onClick={() => setOpen(true)}
        >
          <CalendarIcon size={14} />
        </button>
      </div>
      {half.isAsked && (
        <FieldText id={`${id}-missing`} error>
          {t(MISSING_WORDS[missingOfDay(text)], { format: t('kit.date.format') })}
        </FieldText>
      )}
      {open && (
        <SurfacePopover
          open
          anchorEl={box}
          anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
          disableRestoreFocus
          onClose={() => setOpen(false)}
          slotProps={{
            paper: { ...ownedBy(id), role: 'dialog', 'aria-modal': true, 'aria-label': t('kit.date.choose') },
          }}
        >
          <Calendar
            language={language}
            t={t}
            held={isDay(value) ? value : undefined}
            min={min}
            max={max}
            onTake={take}
          />
        </SurfacePopover>
      )}
    </>
  )
}

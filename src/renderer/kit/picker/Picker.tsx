import './picker.css'
import { type ReactNode, useId, useMemo, useState } from 'react'

import { useDraft } from '../drafts/useDraft.ts'
import { FieldText } from '../fields/FieldText.tsx'
import { useHeldAnswer } from '../fields/useHeldAnswer.ts'
import { SurfacePopper } from '../floating/SurfacePopper.tsx'
import { useStrings } from '../language/useStrings.ts'
import { PickerInput } from './PickerInput.tsx'
import { PickerListBox } from './PickerListBox.tsx'
import { PickerNote } from './PickerNote.tsx'
import { type PickableRow, type PickerOption, pickerRows } from './pickerRows.ts'
import { usePickerKeys } from './usePickerKeys.ts'

export interface PickerProps {
  label: string
  options: readonly PickerOption[]
  onPick: (option: PickerOption) => void
  /** Offers to make what was typed. */
  onCreate?: ((typed: string) => void) | undefined
  createLabel?: ((typed: string) => string) | undefined
  /**
   * What is typed is a part of the form around it. When the person goes on without choosing, the entry of that very name
   * is picked; other words may have searched, so they stay, and the form's answer waits until something comes of them.
   */
  partOfForm?: boolean | undefined
  /** Shown in place of all options until something is typed. */
  recent?: readonly PickerOption[] | undefined
  placeholder?: string | undefined
  /** The list of a popup floats under the field while one is in it. */
  posture?: 'open' | 'popup' | undefined
  autoFocus?: boolean | undefined
  /** No row is active before the person asks for one, so that a held Enter picks nothing. */
  idleAtStart?: boolean | undefined
  maxShown?: number | undefined
  onEscape?: (() => void) | undefined
  onLeave?: (() => void) | undefined
  /** The id of the present value. */
  selected?: string | undefined
  hint?: ReactNode
  foot?: ReactNode
  onTab?: ((backwards: boolean) => void) | undefined
  'data-guide'?: string | undefined
}

/** Chooses one of many: a search field over a list. */
export function Picker({
  label,
  options,
  onPick,
  onCreate,
  createLabel,
  partOfForm = false,
  recent,
  placeholder,
  posture = 'open',
  autoFocus = false,
  idleAtStart = false,
  maxShown = 50,
  onEscape,
  onLeave,
  selected,
  hint,
  foot,
  onTab,
  'data-guide': guide,
}: PickerProps) {
  const { t } = useStrings()
  const id = useId()
  const [box, setBox] = useState<HTMLElement | null>(null)
  const [text, setText] = useState('')
  const [popped, setPopped] = useState(false)
  const typed = text.trim()
  const mayCreate = onCreate !== undefined
  // The name of something new. Words that only search are soon typed again.
  const endDraft = useDraft(mayCreate && typed !== '')
  const list = useMemo(
    () => pickerRows({ options, recent, typed, mayCreate, maxShown }),
    [options, recent, typed, mayCreate, maxShown],
  )
  const isHalf = partOfForm && mayCreate && typed !== ''
  useHeldAnswer(box?.querySelector('input') ?? null, isHalf)
  const shows = posture === 'open' || popped
  const pickable = list.rows.filter((row) => row.kind !== 'heading')

  const choose = (row: PickableRow) => {
    if (row.kind === 'option' && row.option.refused) return
    write('')
    endDraft()
    setPopped(false)
    if (row.kind === 'create') onCreate?.(typed)
    else onPick(row.option)
  }
  const keys = usePickerKeys({
    pickable,
    shows,
    // What was picked stays when Enter is pressed once more, to answer the form.
    idle: text === '' && (idleAtStart || selected !== undefined),
    closes: posture === 'popup' && popped,
    setPopped,
    choose,
    onEscape,
    onTab,
  })
  const write = (next: string) => {
    setText(next)
    keys.restart()
  }

  const listBox = shows && (
    // A press on the list must not end the search before it has chosen.
    <div className="kit-picker__list" onMouseDown={(press) => press.preventDefault()}>
      <PickerListBox
        id={`${id}-list`}
        label={label}
        rows={list.rows}
        active={keys.active}
        selected={selected}
        createWords={createLabel?.(typed) ?? t('kit.picker.add', { query: typed })}
        onChoose={choose}
      />
      <PickerNote>{list.note && t(list.note)}</PickerNote>
      {list.more > 0 && <FieldText>{t('kit.picker.more', { count: list.more })}</FieldText>}
      {hint && <FieldText>{hint}</FieldText>}
    </div>
  )
  return (
    <div ref={setBox} className="kit-picker" data-guide={guide}>
      <PickerInput
        id={id}
        label={label}
        placeholder={placeholder}
        autoFocus={autoFocus}
        value={text}
        listId={shows && list.rows.length > 0 ? `${id}-list` : undefined}
        activeId={keys.active && `${id}-list-${list.rows.indexOf(keys.active)}`}
        onChange={(next) => {
          write(next)
          setPopped(true)
        }}
        onKeyDown={keys.press}
        onFocus={() => setPopped(true)}
        onBlur={({ currentTarget }) => {
          setPopped(false)
          // Without an offer to make it the closest option bears that very name.
          const [named] = pickable.some(({ kind }) => kind === 'create') ? [] : pickable
          // While only another window is in front the field stays the active one, and the person may write on.
          const goesOn = document.activeElement !== currentTarget
          if (isHalf && goesOn && named) choose(named)
          onLeave?.()
        }}
      />
      {posture === 'open' ? (
        listBox
      ) : (
        <SurfacePopper
          open={shows}
          anchorEl={box}
          placement="bottom-start"
          className="kit-picker__popup kit-surface"
          style={{ minWidth: box?.offsetWidth }}
        >
          {listBox}
        </SurfacePopper>
      )}
      {foot}
    </div>
  )
}

import './pickToAdd.css'
import { type ReactNode, useEffect, useRef, useState } from 'react'

import { Button } from '../buttons/Button.tsx'
import { AddIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { GroupedPicker, type GroupedPickerProps } from './GroupedPicker.tsx'

export interface PickToAddProps extends Pick<GroupedPickerProps, 'options' | 'field' | 'nothing' | 'onPick'> {
  /** The words of the add button. */
  label: string
  tip?: string | undefined
  /** There is nothing to pick. */
  disabled?: boolean | undefined
  'data-guide'?: string | undefined
  /** Of the add button. */
  testId?: string | undefined
  pickerTestId?: string | undefined
  /** Stands beside the add button. */
  children?: ReactNode
}

/** An add button that turns into a picker, and back. */
export function PickToAdd({
  label,
  tip,
  disabled,
  'data-guide': guide,
  testId,
  pickerTestId,
  children,
  onPick,
  ...picker
}: PickToAddProps) {
  const { t } = useStrings()
  const [picking, setPicking] = useState(false)
  const button = useRef<HTMLButtonElement>(null)
  const focusBack = useRef(false)
  useEffect(() => {
    if (!picking && focusBack.current) button.current?.focus()
    focusBack.current = false
  }, [picking])

  // A press into another field keeps the focus it asked for.
  const close = (focused: EventTarget | null) => {
    focusBack.current = focused === null
    setPicking(false)
  }
  const pick = (id: string) => {
    close(null)
    onPick(id)
  }
  return (
    <div className="kit-pick-to-add" data-guide={guide}>
      {picking ? (
        <GroupedPicker {...picker} testId={pickerTestId} onPick={pick} onClose={close} />
      ) : (
        <>
          <Button
            ref={button}
            variant="quiet"
            size="small"
            icon={<AddIcon size={14} />}
            title={tip}
            reason={disabled ? t('kit.picker.nothingToChoose') : undefined}
            data-testid={testId}
            onClick={() => setPicking(true)}
          >
            {label}
          </Button>
          {children}
        </>
      )}
    </div>
  )
}

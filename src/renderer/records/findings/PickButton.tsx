import { useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button, type ButtonProps } from '#renderer/kit/buttons/Button.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import type { PickerProps } from '#renderer/kit/picker/Picker.tsx'
import { PickerAt } from '#renderer/kit/picker/PickerAt.tsx'

type PickButtonProps = Required<Pick<ButtonProps, 'variant'>> &
  Pick<PickerProps, 'createLabel' | 'label' | 'onCreate' | 'onPick' | 'options'> & {
    /** What is chosen, where the button itself does not say it. */
    readonly field?: string
  }

/** A button that asks for one of many before it acts. */
export function PickButton({ variant, label, field = label, ...picker }: PickButtonProps) {
  const [at, setAt] = useState<Point>()
  return (
    <>
      <Button
        variant={variant}
        aria-haspopup="dialog"
        aria-expanded={at !== undefined}
        onClick={({ currentTarget }) => {
          const { left, bottom } = currentTarget.getBoundingClientRect()
          setAt({ x: left, y: bottom })
        }}
      >
        {label}
        <CaretIcon />
      </Button>
      {at && (
        <PickerAt
          {...picker}
          label={field}
          placeholder={field}
          open
          at={at}
          onClose={() => setAt(undefined)}
        />
      )}
    </>
  )
}

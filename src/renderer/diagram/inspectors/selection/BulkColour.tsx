import { useState } from 'react'

import { ColorField } from '#renderer/kit/fields/ColorField.tsx'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'

import { FieldsEditor } from '../FieldsEditor.tsx'

interface BulkColourProps {
  readonly editor: RowEditor
  readonly label: string
  readonly ariaLabel: string
  /** Changes with one token are one undo step. */
  readonly write: (colour: string | undefined, token: string) => void
}

/** One colour for several things. What is tried while it is open is one step. */
export function BulkColour({ editor, label, ariaLabel, write }: BulkColourProps) {
  const [token] = useState(() => `bulkColour:${Date.now()}`)
  const [colour, setColour] = useState<string>()
  return (
    <FieldsEditor editor={editor} staysOpen>
      <ColorField
        label={label}
        ariaLabel={ariaLabel}
        value={colour}
        onChange={(next) => {
          setColour(next)
          write(next, token)
        }}
      />
    </FieldsEditor>
  )
}

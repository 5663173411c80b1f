import { useState } from 'react'

import { ColorField } from '#renderer/kit/fields/ColorField.tsx'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'

import { FieldsEditor } from '../FieldsEditor.tsx'

interface BulkColourProps {
  readonly editor: RowEditor
  readonly label: string
  readonly ariaLabel: string
  /** The colours that they have now. */
  readonly held: readonly (string | undefined)[]
  /** Changes with one token are one undo step. */
  readonly write: (colour: string | undefined, token: string) => void
}

/** One colour for several things. What is tried while it is open is one step. */
export function BulkColour({ editor, label, ariaLabel, held, write }: BulkColourProps) {
  const [token] = useState(() => `bulkColour:${Date.now()}`)
  const differ = new Set(held).size > 1
  return (
    <FieldsEditor editor={editor} staysOpen>
      <ColorField
        label={label}
        ariaLabel={ariaLabel}
        // Several colours show as none, and can be taken away all the same.
        value={differ ? '' : held[0]}
        onChange={(next) => write(next, token)}
      />
    </FieldsEditor>
  )
}

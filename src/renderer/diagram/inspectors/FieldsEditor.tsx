import './inspectors.css'
import { type ReactNode, useEffect, useRef } from 'react'

import { halfDayIn } from '#renderer/kit/fields/halfDayIn.ts'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'
import { focusLeaves } from '#renderer/kit/surfaces/focusLeaves.ts'

interface FieldsEditorProps {
  readonly editor: Pick<RowEditor, 'cancel' | 'leave'>
  /** Only Escape closes it, or another row. */
  readonly staysOpen?: boolean
  readonly children: ReactNode
}

/** The editor of a row whose fields write by themselves. It takes the focus, and closes once that has left them all. */
export function FieldsEditor({ editor, staysOpen = false, children }: FieldsEditorProps) {
  const fields = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (fields.current?.contains(document.activeElement)) return
    fields.current?.querySelector<HTMLElement>('input, button')?.focus()
  }, [])
  return (
    <div
      ref={fields}
      className="bk-inspector-editor"
      onBlur={(blur) => {
        if (!staysOpen && focusLeaves(blur) && !halfDayIn(blur.currentTarget)) editor.leave()
      }}
      onKeyDown={(press) => {
        if (press.key !== 'Escape') return
        claimKey(press)
        editor.cancel()
      }}
    >
      {children}
    </div>
  )
}

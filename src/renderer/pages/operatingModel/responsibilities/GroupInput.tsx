/*
 * Edits the group of a row as free text with the existing groups as suggestions. The text itself
 * lives in the row editor: typing, leaving, Enter and Escape are all passed on to it.
 */
import { useId } from 'react'

import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'

import { groupsOf } from '../matrix/matrixRows.ts'
import { useOperating } from '../operatingParts.ts'

/** Names a group, and offers those that there are. */
export function GroupInput({ editor }: { readonly editor: RowEditor }) {
  // Ties the input to its own datalist. A fixed id would clash as soon as two of these stood on
  // one page.
  const id = useId()
  const { responsibilities } = useOperating().model
  return (
    <>
      <TextInput
        {...editor.ties}
        list={id}
        value={editor.value}
        onChange={({ target }) => editor.onChange(target.value)}
        onBlur={editor.leave}
        onKeyDown={(press) => {
          if (press.key === 'Enter') {
            press.preventDefault()
            editor.commit()
          } else if (press.key === 'Escape') {
            // Escape has other listeners on these pages, such as the arranging panel, so the key
            // is claimed before the edit is cancelled.
            claimKey(press)
            editor.cancel()
          }
        }}
      />
      <datalist id={id}>
        {groupsOf(responsibilities)
          .filter(Boolean)
          .map((group) => (
            <option key={group} value={group} />
          ))}
      </datalist>
    </>
  )
}

import { type KeyboardEvent, useId, useState } from 'react'

import { leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { DateInput } from '#renderer/kit/fields/DateInput.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { halfDayIn } from '#renderer/kit/fields/halfDayIn.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'

import { FieldsEditor } from '../FieldsEditor.tsx'
import { type Days, daysHold, type TypedDays } from './validDays.ts'

interface ValidEditorProps {
  readonly editor: Pick<RowEditor, 'cancel' | 'leave'>
  /** All the lines that it changes; the first one's days are shown. */
  readonly lines: readonly Days[]
  readonly write: (patch: Patch<Days>) => void
}

/**
 * The first and the last day of lines, written together once the person is done with both: a line that begins later goes
 * off the board at once, and its panel with it.
 */
export function ValidEditor({ editor, lines, write }: ValidEditorProps) {
  const { t } = useStrings()
  const messageId = useId()
  const [typed, type] = useState<TypedDays>({})
  const isRefused = !lines.every((line) => daysHold(line, typed))
  const changed = Object.entries(typed)
  useDraft(changed.length > 0)

  const done = (close: () => void) => {
    if (isRefused || leaveAsked()) return
    close()
    if (changed.length > 0) {
      write(Object.fromEntries(changed.map(([field, day]) => [field, day || undefined])))
    }
  }
  const field = (name: keyof TypedDays, label: string) => ({
    'data-fit': true,
    'aria-label': label,
    'aria-invalid': isRefused || undefined,
    'aria-describedby': isRefused ? messageId : undefined,
    value: typed[name] ?? lines[0]?.[name] ?? '',
    onChange: (day: string) => type({ ...typed, [name]: day }),
    onKeyDown({ key, currentTarget }: KeyboardEvent) {
      if (key !== 'Enter') return
      const half = halfDayIn(currentTarget.closest('.bk-inspector-editor'))
      if (half) half.focus()
      else done(editor.cancel)
    },
  })
  return (
    <FieldsEditor editor={{ ...editor, leave: () => done(editor.leave) }}>
      <DateInput {...field('validFrom', t('field.validFrom'))} autoFocus />
      <DateInput {...field('validUntil', t('field.validUntil'))} />
      {isRefused && (
        <FieldText id={messageId} error>
          {t('command.datesOutOfOrder')}
        </FieldText>
      )}
    </FieldsEditor>
  )
}

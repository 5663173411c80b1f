import { useId, useState } from 'react'

import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { DateInput } from '#renderer/kit/fields/DateInput.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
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

/** The first and the last day of lines. Days that would hide one of them wait here until they are in order. */
export function ValidEditor({ editor, lines, write }: ValidEditorProps) {
  const { t } = useStrings()
  const messageId = useId()
  const [waiting, setWaiting] = useState<TypedDays>({})
  const isRefused = !lines.every((line) => daysHold(line, waiting))
  useDraft(isRefused)

  const change = (typed: TypedDays) => {
    const days = { ...waiting, ...typed }
    const holds = lines.every((line) => daysHold(line, days))
    setWaiting(holds ? {} : days)
    if (!holds) return
    write(Object.fromEntries(Object.entries(days).map(([field, day]) => [field, day || undefined])))
  }
  const field = (name: keyof TypedDays, label: string) => ({
    'data-fit': true,
    'aria-label': label,
    'aria-invalid': isRefused || undefined,
    'aria-describedby': isRefused ? messageId : undefined,
    value: waiting[name] ?? lines[0]?.[name] ?? '',
    onChange: (day: string) => change({ [name]: day }),
  })
  return (
    <FieldsEditor editor={editor} staysOpen={isRefused}>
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

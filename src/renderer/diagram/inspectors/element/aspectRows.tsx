import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { DASH, type InspectorRow } from '#renderer/kit/propertyRows/inspectorRow.ts'
import type { RowEditor } from '#renderer/kit/propertyRows/RowEditing.tsx'
import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'
import type { AspectStatus, Element } from '#renderer/model/kinds/element.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'
import { derivedPlatformAspect } from '#renderer/model/technology/platformAspect.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'

import { ASPECT_STATUS_LABEL, STATUS_MARK } from '../../cards/aspectStatuses.ts'
import { FieldsEditor } from '../FieldsEditor.tsx'
import { fieldRow } from './fieldRow.tsx'
import type { ElementInspectorProps } from './inspectorArguments.ts'
import type { RowsContext } from './rowsContext.ts'

const STATUSES = ['managed', 'partial', 'atRisk', 'none'] as const satisfies readonly AspectStatus[]

/** How an element does on each aspect that its view shows. */
export function aspectRows(ctx: RowsContext): readonly InspectorRow[] {
  const { t, field, props } = ctx
  return aspectConfigFor(props.diagram).map((column) => {
    const entry = field.element.aspects?.[column.key]
    const words = entry && [t(ASPECT_STATUS_LABEL[entry.status]), entry.note].filter(Boolean).join(', ')
    return fieldRow(ctx, {
      key: `aspect-${column.key}`,
      writes: 'aspects',
      label: column.label,
      value: words,
      display: entry && (
        <>
          <Mark kind={STATUS_MARK[entry.status]} /> {words}
        </>
      ),
      empty: DASH,
      edit: (editor) => <AspectEditor ctx={ctx} column={column} editor={editor} />,
    })
  })
}

interface AspectEditorProps {
  readonly ctx: RowsContext
  readonly column: AspectColumn
  readonly editor: RowEditor
}

function AspectEditor({ ctx: { t, field }, column: { key, label }, editor }: AspectEditorProps) {
  const { aspects = {} } = field.element
  const entry = aspects[key]
  const choose = (chosen: string) => {
    const status = STATUSES.find((each) => each === chosen)
    const { [key]: _, ...others } = aspects
    field.update({ aspects: status ? { ...aspects, [key]: { ...entry, status } } : others })
  }
  const write = (note: string) => {
    if (!entry) return
    const { note: _, ...bare } = entry
    field.typed(`aspect-note-${key}`, { aspects: { ...aspects, [key]: note ? { ...entry, note } : bare } })
  }
  return (
    <FieldsEditor editor={editor}>
      <Select
        {...editor.ties}
        data-fit
        startOpen={!entry}
        onDismiss={entry ? undefined : editor.cancel}
        value={entry?.status ?? ''}
        options={[
          { value: '', label: t('field.notSet') },
          ...STATUSES.map((status) => ({ value: status, label: t(ASPECT_STATUS_LABEL[status]) })),
        ]}
        onChange={choose}
      />
      {entry && (
        <TextInput
          data-fit
          aria-label={t('field.noteAria', { name: label })}
          placeholder={t('field.notePlaceholder')}
          value={entry.note ?? ''}
          onChange={({ target }) => write(target.value)}
        />
      )}
    </FieldsEditor>
  )
}

/** How many of the aspects somebody has judged. */
export function aspectCount(
  { aspects = {} }: Element,
  { diagram }: Pick<ElementInspectorProps, 'diagram'>,
  t: Translate,
): string {
  const columns = aspectConfigFor(diagram)
  const count = columns.filter(({ key }) => aspects[key]).length
  return t('inspector.ofTotal', { count, total: columns.length })
}

/** Says what the platforms under an element make of its platform aspect. */
export function DerivedPlatform({ ctx: { t, field, props } }: { ctx: RowsContext }) {
  const isShown = aspectConfigFor(props.diagram).some(({ key }) => key === 'platform')
  const day = props.day ?? today()
  const aspect = isShown ? derivedPlatformAspect(field.element, field.model, day) : undefined
  if (!aspect) return null
  const { status, note: name = '' } = aspect
  return (
    <FieldText>
      {status === 'none'
        ? t('aspect.derivedNone')
        : t('aspect.derivedFrom', { status: stateInSentence(t(ASPECT_STATUS_LABEL[status])), name })}
    </FieldText>
  )
}

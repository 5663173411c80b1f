import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { useEditor } from '../../editorShell/editorContext.ts'
import { choiceOf, choicesIn, wordFor } from '../choices.ts'
import { LINE_STYLE_OPTIONS } from '../line/lineChoices.ts'
import { validWords } from '../line/validDays.ts'
import { ValidEditor } from '../line/ValidEditor.tsx'
import { acrossSelection } from './acrossSelection.ts'
import { BulkColour } from './BulkColour.tsx'

interface BulkLineRowsProps {
  readonly lines: readonly Relation[]
  /** Elements are selected too. */
  readonly besideElements: boolean
}

/** Changes several lines alike. */
export function BulkLineRows({ lines, besideElements }: BulkLineRowsProps) {
  const { t, language } = useStrings()
  const { actions } = useEditor().state
  const ids = lines.map(({ id }) => id)
  const subject = t(ids.length === 1 ? 'inspector.theLine' : 'inspector.theLines', { count: ids.length })
  const directions = acrossSelection(lines, (line) => (line.isBidirectional ? 'bidirectional' : 'oneway'))
  const styles = acrossSelection(lines, ({ lineStyle = '' }) => lineStyle)
  const text = (field: 'protocol' | 'technology', label: string) => (
    <PropertyRow
      {...acrossSelection(lines, (line) => line[field] ?? '')}
      label={label}
      empty={t('inspector.none')}
      edit="text"
      onCommit={(said) => actions.updateConnections(ids, { [field]: said.trim() || undefined })}
    />
  )
  return (
    <PanelSection title={besideElements && t('inspector.changeAll', { subject })}>
      <PropertyRows>
        {text('protocol', t('field.protocol'))}
        {text('technology', t('field.technology'))}
        <PropertyRow
          {...acrossSelection(lines, (line) => validWords(line, language, t))}
          label={t('inspector.valid')}
          edit={(editor) => (
            <ValidEditor
              editor={editor}
              lines={lines}
              write={(patch) => actions.updateConnections(ids, patch)}
            />
          )}
        />
        <PropertyRow
          {...directions}
          label={t('field.direction')}
          display={
            'value' in directions
              ? t(directions.value === 'oneway' ? 'field.oneWay' : 'field.bidirectional')
              : undefined
          }
          edit={{
            options: [
              { value: '', label: t('inspector.bulkNoChange') },
              { value: 'oneway', label: t('field.oneWay') },
              { value: 'bidirectional', label: t('field.bidirectional') },
            ],
          }}
          onCommit={(chosen) => {
            if (chosen) actions.updateConnections(ids, { isBidirectional: chosen === 'bidirectional' })
          }}
        />
        <PropertyRow
          {...acrossSelection(lines, ({ color = '' }) => color)}
          label={t('field.colour')}
          empty={t('option.default')}
          edit={(editor) => (
            <BulkColour
              editor={editor}
              label={t('field.colour')}
              ariaLabel={t('field.edgeColour')}
              held={lines.map(({ color }) => color)}
              write={(color, token) => actions.updateConnections(ids, { color }, token)}
            />
          )}
        />
        <PropertyRow
          {...styles}
          label={t('field.lineStyle')}
          display={
            'value' in styles
              ? (wordFor(LINE_STYLE_OPTIONS, styles.value, t) ?? t('option.solidDefault'))
              : undefined
          }
          edit={{ options: choicesIn(LINE_STYLE_OPTIONS, t) }}
          onCommit={(chosen) =>
            actions.updateConnections(ids, { lineStyle: choiceOf(LINE_STYLE_OPTIONS, chosen) })
          }
        />
      </PropertyRows>
    </PanelSection>
  )
}

import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { pickEdit } from '#renderer/kit/picker/pickEdit.tsx'
import { always, DASH, type InspectorRow, present } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { PropertyRow, type PropertyRowProps } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import {
  candidateInterfaces,
  isContainerLine,
  protocolsOf,
  refinementsOf,
} from '#renderer/model/elements/landings.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { certaintyRow } from '../element/ownFieldRows.tsx'
import { validWords } from './validDays.ts'
import { ValidEditor } from './ValidEditor.tsx'

interface LineRowsContext {
  readonly line: Relation
  readonly model: StoredModel
  readonly nameOf: (elementId: string) => string
  readonly update: (patch: Patch<Relation>) => void
  /** Shows the lines between containers that land on this one. */
  readonly onOpenLanding?: ((relationId: string) => void) | undefined
  readonly language: Language
  readonly t: Translate
}

/** What a line says, beside how it is drawn. */
export function connectionRows(ctx: LineRowsContext): readonly InspectorRow[] {
  const { line, model, nameOf, update, language, t } = ctx
  const row = (key: string, props: PropertyRowProps) =>
    always(key, props.label, (opening) => <PropertyRow {...props} startOpen={opening} />)
  const hasLandings = refinementsOf(model.relations, line.id).length > 0
  const text = (field: 'protocol' | 'technology', props: PropertyRowProps) =>
    row(field, {
      ...props,
      value: line[field],
      empty: DASH,
      edit: 'text',
      onCommit: (said) => update({ [field]: said.trim() || undefined }),
    })

  return present([
    row('from', { label: t('inspector.from'), value: nameOf(line.sourceId) }),
    row('to', { label: t('inspector.to'), value: nameOf(line.targetId) }),
    partOfRow(ctx),
    row('label', {
      label: t('field.label'),
      help: t('field.labelHelp'),
      value: line.label,
      empty: t('inspector.noLabel'),
      edit: 'long',
      onCommit: (label) => update({ label: label.trim() || undefined }),
    }),
    ...(hasLandings
      ? [row('detail', { label: t('field.detail'), display: <Landings {...ctx} /> })]
      : [
          text('protocol', { label: t('field.protocol') }),
          text('technology', { label: t('field.technology'), help: t('field.technologyHelp') }),
        ]),
    row('valid', {
      label: t('inspector.valid'),
      field: 'validUntil',
      value: validWords(line, language, t),
      edit: (editor) => <ValidEditor editor={editor} lines={[line]} write={update} />,
    }),
    row('direction', {
      label: t('field.direction'),
      help: t('field.directionHelp'),
      value: line.isBidirectional ? 'bidirectional' : 'oneway',
      display: t(line.isBidirectional ? 'field.bidirectional' : 'field.oneWay'),
      edit: {
        options: [
          { value: 'oneway', label: t('field.oneWay') },
          { value: 'bidirectional', label: t('field.bidirectional') },
        ],
      },
      onCommit: (chosen) => update({ isBidirectional: chosen === 'bidirectional' }),
    }),
    certaintyRow({
      t,
      surface: 'panel',
      value: line.certainty,
      readOnly: false,
      write: (certainty) => update({ certainty }),
    }),
  ])
}

/** The interface between two applications that a line between their containers belongs to. */
function partOfRow({ line, model, nameOf, update, t }: LineRowsContext): InspectorRow | undefined {
  const elements = recordsById(model.elements)
  if (!isContainerLine({ ...line, type: 'flow' }, elements)) return undefined

  const held = model.relations.find(({ id }) => id === line.refines)
  const heldName = held && (held.label || nameOf(held.sourceId))
  const label = t('field.partOf')
  return always('partOf', label, () => (
    <PropertyRow
      label={label}
      help={t('field.partOfHelp')}
      value={line.refines ?? ''}
      display={heldName ?? t('field.newInterface')}
      edit={pickEdit({
        label,
        options: [
          ...candidateInterfaces(model.relations, line, elements).map((other) => {
            const name = nameOf(other.sourceId)
            return {
              id: other.id,
              label: other.label
                ? t('field.partOfOption', { label: other.label, name })
                : t('field.partOfUnlabelled', { name }),
            }
          }),
          {
            id: '',
            label: heldName ? t('field.detachFrom', { label: heldName }) : t('field.newInterface'),
          },
        ],
      })}
      onCommit={(refines) => update({ refines: refines || undefined })}
    />
  ))
}

function Landings({ line, model, onOpenLanding, t }: LineRowsContext) {
  const count = refinementsOf(model.relations, line.id).length
  const spoken = protocolsOf(model.relations, line.id).join(', ')
  const words = t(count === 1 ? 'field.detailOne' : 'field.detailOther', {
    count: String(count),
    protocols: spoken && `: ${spoken}`,
  })
  return (
    <>
      {words}{' '}
      {onOpenLanding && <PanelLink onPress={() => onOpenLanding(line.id)}>{t('field.detailOpen')}</PanelLink>}
    </>
  )
}

import { Fragment } from 'react'

import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import type { InspectorRow } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { isFlow } from '#renderer/model/elements/landings.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'

import { fieldRow } from '../element/fieldRow.tsx'
import type { RowsContext } from '../element/rowsContext.ts'

/** Where the element lies on the landscape under the page. */
export function placedRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field, props } = ctx
  const { diagram } = props
  const placed = diagram.kind === 'layer7' ? placedNode(diagram, field.element.id) : undefined
  if (!placed) return undefined
  const { zone = 'landscape' } = placed
  const group = diagram.groups?.find(({ id }) => id === placed.group)?.name
  const words = [t(`zone.${zone}`), group].filter(Boolean).join(', ')
  return fieldRow(ctx, { key: 'placed', label: t('inspector.placedIn'), value: words, readOnly: true })
}

/** Each line of the element, with the way to what is at its other end. */
export function linesRow(
  ctx: RowsContext,
  onOpen: ((elementId: string) => void) | undefined,
): InspectorRow | undefined {
  const { t, field } = ctx
  const { element, model } = field
  const lines = model.relations.filter(
    (line) => isFlow(line) && (line.sourceId === element.id || line.targetId === element.id),
  )
  if (lines.length === 0) return undefined
  return fieldRow(ctx, {
    key: 'lines',
    label: t('inspector.lines'),
    readOnly: true,
    display: lines.map(({ id, sourceId, targetId, isBidirectional, label }, at) => {
      const isSource = sourceId === element.id
      const other = isSource ? targetId : sourceId
      const name = model.elements.find((each) => each.id === other)?.name ?? other
      const oneWay = isSource ? '→' : '←'
      return (
        <Fragment key={id}>
          {at > 0 && <br />}
          {isBidirectional ? '↔' : oneWay}{' '}
          {onOpen ? <PanelLink onPress={() => onOpen(other)}>{name}</PanelLink> : name}
          {label && `, ${label}`}
        </Fragment>
      )
    }),
  })
}

export function viewsRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field } = ctx
  const { element, model } = field
  const views = model.diagrams.filter(({ members }) => members.some(({ id }) => id === element.id))
  if (views.length === 0) return undefined
  return fieldRow(ctx, {
    key: 'views',
    label: t('inspector.onViews'),
    value: views.map(({ name }) => name).join(', '),
    readOnly: true,
  })
}

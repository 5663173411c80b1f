import { Fragment } from 'react'

import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { type InspectorRow, present } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { findContainerDiagram } from '#renderer/model/boards/containerBoards.ts'
import { drawingsPointingAt } from '#renderer/model/drawings/drawingsPointingAt.ts'
import { drawingsAnchoredTo } from '#renderer/model/drawings/drawingViews.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { fieldRow } from './fieldRow.tsx'
import type { RowsContext } from './rowsContext.ts'

/** The views that lie inside an element. */
export function insideRows(ctx: RowsContext): readonly InspectorRow[] {
  return present([containerRow(ctx), drawingRow(ctx)])
}

/** Whether an application can still be given a view of its containers. */
function offersContainer(element: Element, model: StoredModel): boolean {
  return element.kind === 'application' && !isStandIn(element) && !findContainerDiagram(model, element.id)
}

function containerRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field, props } = ctx
  const { element, model, readOnly } = field
  if (element.kind !== 'application') return undefined
  const view = findContainerDiagram(model, element.id)
  const create = !readOnly && offersContainer(element, model) ? props.onCreateContainer : undefined
  return fieldRow(ctx, {
    key: 'container',
    label: t('inspector.containerView'),
    display: view && <ViewLinks views={[view]} onOpen={props.onOpenView} />,
    empty: t('common.none'),
    action: create && { label: t('inspector.create'), onPress: () => create(element.id) },
  })
}

function drawingRow(ctx: RowsContext): InspectorRow | undefined {
  const { t, field, props } = ctx
  const { element, model, readOnly } = field
  const pointing = drawingsPointingAt(model.diagrams, element.id)
  const about = drawingsAnchoredTo(model.diagrams, element.id)
  const drawings = [...pointing, ...about.filter(({ id }) => !pointing.some((view) => view.id === id))]
  const create = readOnly ? undefined : props.onCreateDrawing
  if (drawings.length === 0 && !create) return undefined
  return fieldRow(ctx, {
    key: 'drawing',
    label: t('inspector.drawing'),
    display: drawings.length > 0 ? <ViewLinks views={drawings} onOpen={props.onOpenDrawing} /> : undefined,
    empty: t('common.none'),
    action: create && { label: t('inspector.create'), onPress: () => create(element.id) },
  })
}

interface ViewLinksProps {
  readonly views: readonly Pick<StoredDiagram, 'id' | 'name'>[]
  readonly onOpen: ((diagramId: string) => void) | undefined
}

function ViewLinks({ views, onOpen }: ViewLinksProps) {
  return views.map(({ id, name }, at) => (
    <Fragment key={id}>
      {at > 0 && ', '}
      {onOpen ? <PanelLink onPress={() => onOpen(id)}>{name}</PanelLink> : name}
    </Fragment>
  ))
}

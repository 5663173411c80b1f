import type { DiagramKind, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { diagramKind } from '#shared/places/pages.ts'

import type { DiagramCalls, LaidOutKind } from '../editorShell/editorParts.ts'

const IN_ORDER = ['layer7', 'sheet', 'map', 'technology', 'drawing', 'chart', 'conway'] as const

/** Whether views of the kind have tabs. The inside of an application is reached from its card. */
function hasTabs(
  kind: DiagramKind,
  views: readonly Pick<StoredDiagram, 'kind'>[],
  { open }: DiagramCalls,
): boolean {
  if (kind === 'layer7') return true
  if (kind === 'container' || !open?.[kind as LaidOutKind]) return false
  // A map beside a sheet is another way to read that sheet.
  return kind !== 'map' || !views.some((view) => view.kind === 'sheet')
}

export function tabbedViews(
  views: readonly StoredDiagram[],
  diagrams: DiagramCalls,
): readonly StoredDiagram[] {
  return IN_ORDER.filter((kind) => hasTabs(kind, views, diagrams)).flatMap((kind) =>
    views.filter((view) => diagramKind(view.kind) === kind),
  )
}

/** The tab that leads to a view. A map without one is reached by the sheet that has the same functions. */
export function tabOf({ id, kind }: StoredDiagram, tabs: readonly StoredDiagram[]): string {
  if (kind !== 'map' || tabs.some((tab) => tab.id === id)) return id
  return tabs.find((tab) => tab.kind === 'sheet')?.id ?? id
}

import type { ComponentType } from 'react'

import type { LaidOutKind, LaidOutView, ViewPages } from '#renderer/diagram/editorShell/editorParts.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { ChartInspector } from './ChartInspector.tsx'
import { DrawingHost } from './DrawingHost.tsx'
import { MapHost } from './MapHost.tsx'
import { SheetHost } from './SheetHost.tsx'
import { TechnologyHost } from './TechnologyHost.tsx'
import { UnitViewPage } from './UnitViewPage.tsx'

/** What a host hands on to the page of its view; the rest it asks of `useWorkspace`. */
export interface ViewHostProps {
  readonly view: StoredDiagram
  readonly given: LaidOutView
}

/** Who draws the views that are no boards. */
const HOSTS: Readonly<Record<LaidOutKind, ComponentType<ViewHostProps>>> = {
  chart: UnitViewPage,
  conway: UnitViewPage,
  drawing: DrawingHost,
  map: MapHost,
  sheet: SheetHost,
  technology: TechnologyHost,
}

const KINDS = Object.keys(HOSTS) as readonly LaidOutKind[]

/** Whether somebody draws the views of this kind. */
export function isDrawn(kind: string): kind is LaidOutKind {
  return KINDS.some((each) => each === kind)
}

export const laidOutViews: ViewPages = {
  render(view, given) {
    const Host = isDrawn(view.kind) ? HOSTS[view.kind] : undefined
    return (
      Host && (
        <ShellBoundary key={view.id} where={view.kind}>
          <Host view={view} given={given} />
        </ShellBoundary>
      )
    )
  },
  inspector: (view) => (view.kind === 'chart' ? <ChartInspector key={view.id} view={view} /> : undefined),
}

/** The way to each kind that has a page; a view without one gets no tab. */
export function openingEach(openView: (id: string) => void) {
  return Object.fromEntries(KINDS.map((kind) => [kind, openView]))
}

import { useEffect } from 'react'

import { focusFieldWhenDrawn } from '#renderer/kit/propertyRows/focusFieldWhenDrawn.ts'
import { TechnologyLandscapePage } from '#renderer/lazyParts.ts'

import { focusOn, useShownBySelecting } from '../openPages/useWorkspaceRequests.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** What applications use and run on. */
export function TechnologyHost({ view, given }: ViewHostProps) {
  const { ownership, renderer, requests, session } = useWorkspace()
  const { elsewhere, standInFor } = ownership.technology
  const focus = focusOn(view.id, requests)
  useEffect(() => {
    if (focus?.field !== undefined) focusFieldWhenDrawn(focus.field)
  }, [focus])
  // What the scope holds itself the editor selects; the page shows its record.
  const isSelected = focus?.field === undefined && session.indexed().elements.has(focus?.id ?? '')
  useShownBySelecting(isSelected ? focus : undefined, requests)
  return (
    <TechnologyLandscapePage
      view={view}
      readOnly={given.readOnly}
      selectedId={given.selectedId}
      asked={isSelected ? undefined : focus}
      onAnswered={requests.onShown}
      onSelect={given.onSelect}
      record={given.record}
      elsewhere={elsewhere}
      onAdd={given.onAdd}
      onBring={(id) => {
        const element = standInFor(id)
        if (element) session.dispatch({ type: 'element.create', element })
      }}
      onDelete={given.onDelete}
      onDay={given.day.onChange}
      onHandle={renderer.onPageHandle}
      more={given.more}
    />
  )
}

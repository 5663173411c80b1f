import { shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { UnitSection } from '#renderer/lazyParts.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useWorkspace } from '../workspaceParts.ts'

interface UnitSectionHostProps {
  readonly element: Element
  readonly readOnly: boolean
}

/** An actor as a unit of the organisation, on the day of the chart where one is up. */
export function UnitSectionHost({ element, readOnly }: UnitSectionHostProps) {
  const { chartChoice, session, viewing } = useWorkspace()
  const { moves } = useParts()
  const pageUp = usePlaceHost()?.pageUp ?? false
  const view = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)
  return (
    <UnitSection
      element={element}
      readOnly={readOnly}
      day={view?.kind === 'chart' ? shownAsOf(view, viewing.days) : undefined}
      onOpenResponsibilities={(unitId) =>
        moves.go(
          {
            page: 'operating',
            tab: 'responsibilities',
            look: new URLSearchParams({ unit: unitId }).toString(),
          },
          { over: true },
        )
      }
      // Nobody sees the chart that lies under a page.
      moveHere={(unitId) => !pageUp && chartChoice.askMove(unitId)}
    />
  )
}

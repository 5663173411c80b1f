import { useMemo } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { technologyLandscape } from '#renderer/model/technology/technologyLandscape.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useTechnologyElsewhere } from './useTechnologyElsewhere.ts'

/** What uses and runs on what, as the open scope and the others say it on the day of a view. */
export function useTechnologyReading({ id, name, asOf }: StoredDiagram): TechnologyLandscape {
  const { elements, relations } = useScopeSession().model
  const { todayDay } = useParts()
  const others = useTechnologyElsewhere(elements)
  const day = asOf ?? todayDay
  return useMemo(
    () => technologyLandscape({ elements, relations }, { id, name }, { ...others, day }),
    [elements, relations, id, name, others, day],
  )
}

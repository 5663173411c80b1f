import { useMemo } from 'react'

import type { LandscapeOptions } from '#renderer/model/technology/landscape.ts'
import type { Landscape } from '#renderer/model/technology/reportEnds.ts'
import { withTechnologyElsewhere } from '#renderer/model/treeIndex/technologyElsewhere.ts'
import { useOpenDocumentation } from '#renderer/session/useOpenDocumentation.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useTechnologyElsewhere } from '../useTechnologyElsewhere.ts'

type Report<Answer> = (model: Landscape, id: string, options: LandscapeOptions) => Answer | undefined

/** The report on the record that is up, as the open scope and the others tell it today. */
export function useReported<Answer>(report: Report<Answer>): Answer | undefined {
  const { elements: own, relations } = useScopeSession().model
  const { todayDay: day, tree } = useParts()
  const { index } = tree
  const { id = '' } = usePlace()
  const scope = useScopeUp()
  const elements = useMemo(
    () => withTechnologyElsewhere({ index, scope, elements: own }),
    [index, scope, own],
  )
  const others = useTechnologyElsewhere(elements)
  return useMemo(
    () => report({ elements, relations }, id, { ...others, day }),
    [report, elements, relations, id, others, day],
  )
}

/** Opens the text about the element of a row, where the scope holds it. */
export function useOpens(): (row: string) => void {
  const { indexed } = useScopeSession()
  const open = useOpenDocumentation({ indexed })
  return (row) => {
    const [id = ''] = row.split('|')
    if (indexed().elements.has(id)) open(id)
  }
}

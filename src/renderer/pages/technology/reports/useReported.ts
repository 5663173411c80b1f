import { useMemo } from 'react'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { LandscapeOptions } from '#renderer/model/technology/landscape.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useTechnologyElsewhere } from '../useTechnologyElsewhere.ts'

type Report<Answer> = (model: StoredModel, id: string, options: LandscapeOptions) => Answer | undefined

/** The report on the record that is up, as the open scope and the others tell it today. */
export function useReported<Answer>(report: Report<Answer>): Answer | undefined {
  const { model } = useScopeSession()
  const { todayDay: day } = useParts()
  const { id = '' } = usePlace()
  const others = useTechnologyElsewhere()
  return useMemo(() => report(model, id, { ...others, day }), [report, model, id, others, day])
}

/** Opens the element of a row, where the scope holds it. */
export function useOpens(onOpen: ((id: string) => void) | undefined): ((row: string) => void) | undefined {
  const { indexed } = useScopeSession()
  return (
    onOpen &&
    ((row) => {
      const [id = ''] = row.split('|')
      if (indexed().elements.has(id)) onOpen(id)
    })
  )
}

import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { LandscapeOptions } from '#renderer/model/technology/landscape.ts'
import { technologyElsewhere } from '#renderer/model/treeIndex/technologyElsewhere.ts'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

type Report<Answer> = (model: StoredModel, id: string, options: LandscapeOptions) => Answer | undefined

/** The report on the record that is up, as the open scope and the others tell it today. */
export function useReported<Answer>(report: Report<Answer>): Answer | undefined {
  const { t } = useStrings()
  const { model } = useScopeSession()
  const { organisation, todayDay: day, tree } = useParts()
  const { scope, id = '' } = usePlace()
  const { index } = tree
  return useMemo(() => {
    const nameOf = namesOfScopes(organisation.tree, t)
    const others = technologyElsewhere({ index, scope, elements: model.elements, nameOf })
    return report(model, id, { ...others, day })
  }, [report, model, id, index, scope, organisation.tree, t, day])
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

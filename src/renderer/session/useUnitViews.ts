import { useMemo } from 'react'

import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { type UnitViews, unitViewsHere } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useScopeSession } from './useScopeSession.ts'

/** The organisation as it is seen from the open scope. */
export function useUnitViews(): UnitViews {
  const scope = useScopeUp()
  const { model } = useScopeSession()
  const { index } = useParts().tree
  return useMemo(() => unitViewsHere(index, scope, indexedModel(model)), [index, scope, model])
}

/*
 * Hands a board to the layout for its kind: layer7 goes to tidyLayer7, every other kind to
 * tidyContainer. The promise of the chosen one is returned as it is.
 */
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { TidyResult } from '../routing/tidyResult.ts'
import { tidyContainer } from './tidyContainer.ts'
import { tidyLayer7 } from './tidyLayer7.ts'

export function tidyBoard(
  model: StoredModel,
  diagram: StoredDiagram,
  options: TidyOptions,
): Promise<TidyResult> {
  return diagram.kind === 'layer7'
    ? tidyLayer7(model, diagram, options)
    : tidyContainer(model, diagram, options)
}

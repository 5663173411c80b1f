import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel } from '#renderer/model/analysis/labels.ts'
import { type CauseAbove, makeCause, makeRootCause } from '#renderer/model/analysis/rootRefusal.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { Landing } from '#renderer/shell/notKept/useLanding.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { ChangeWork } from '../commitWork.ts'

interface Lists {
  readonly causes: readonly Cause[]
  readonly solutions: readonly Solution[]
}

interface RootContext {
  /** Those of the cause's own scope, as drawn. */
  readonly lists: Lists
  readonly above?: readonly CauseAbove[] | undefined
  readonly readOnly: boolean
  /** Lands the change in the scope of the cause. */
  readonly apply: (change: ChangeWork) => Landing
  readonly nameOf: (id: string) => string
  readonly nameOfScope: (path: string) => string
  readonly t: Translate
}

export interface RootToggle {
  readonly onRoot?: () => Landing
  /** Why it may not be, with all that stands in the way. Known before anybody presses. */
  readonly rootRefused?: string
}

/** Makes a cause a root cause, or one no more. */
export function rootToggle(cause: Cause, context: RootContext): RootToggle {
  const { lists, above, readOnly, apply, nameOf, nameOfScope, t } = context
  if (readOnly) return {}

  const becomesRoot = !isRootCause(cause)
  const flip = ({ causes, solutions }: Lists) =>
    becomesRoot ? makeRootCause(causes, cause.id, above) : makeCause(causes, cause.id, solutions)
  const onRoot = () =>
    // Others may have linked it since the page was drawn.
    apply((now) => {
      if (!now.causes.some(({ id }) => id === cause.id)) return undefined
      const flipped = flip(now)
      return flipped.ok ? { causes: flipped.causes } : { refused: flipped.refusal }
    })

  const flipped = flip(lists)
  if (flipped.ok) return { onRoot }
  const isExplained = flipped.refusal === 'command.rootExplained'
  const names = isExplained
    ? [
        ...flipped.causes.map(({ id }) => nameOf(id)),
        ...flipped.above.map(
          (each) => `${causeLabel(each.cause)} ${each.cause.title} (${nameOfScope(each.scope)})`,
        ),
      ]
    : flipped.solutions.map(({ id }) => nameOf(id))
  const key = isExplained ? 'observation.refusedRootExplained' : 'observation.refusedRootAddressed'
  return { onRoot, rootRefused: t(key, { names: names.join(', ') }) }
}

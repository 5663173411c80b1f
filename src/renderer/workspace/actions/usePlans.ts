import { useState } from 'react'

import type { ShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { transitionsOf } from '#renderer/model/kinds/workingModel.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { PageOpeners } from '../openPages/usePageOpeners.ts'

/** A plan that came along to a board, which is looked at on one of its days. */
export interface PlanAlong {
  /** Present while that board is up. */
  readonly plan?: Transition | undefined
  /** Shows a board on a day of a plan. */
  showBoard(planId: string, viewId: string, day?: string): void
  /** Back to the plan's page. */
  back(): void
}

export function usePlans(
  { activeDiagramId, indexed }: Pick<ModelSession, 'activeDiagramId' | 'indexed'>,
  { days, show, forget }: ShownDays,
  { openView }: Pick<PageOpeners, 'openView'>,
): PlanAlong {
  const { moves } = useParts()
  const [along, setAlong] = useState<{ readonly plan: string; readonly view: string }>()
  // It stays behind where the look that it came with ends.
  if (along && !days[along.view]) setAlong(undefined)
  const isUp = along !== undefined && along.view === activeDiagramId
  return {
    plan: isUp ? transitionsOf(indexed()).get(along.plan) : undefined,
    showBoard(planId, viewId, day) {
      // Who stays with what they are writing goes on writing today.
      const arrived = () => {
        if (day === undefined) return
        show(viewId, day)
        setAlong({ plan: planId, view: viewId })
      }
      openView(viewId, { arrived })
    },
    back() {
      if (!along) return
      forget(along.view)
      moves.go({ page: 'plan', id: along.plan })
    },
  }
}

import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DayControl } from '#renderer/kit/viewBar/DayControl.tsx'
import { daysWorthLooking } from '#renderer/model/days/daysWorthLooking.ts'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'

import { useEditor } from '../editorShell/editorContext.ts'

const DATED: readonly DiagramKind[] = ['layer7', 'container', 'technology', 'chart', 'conway']

/** Whether a view of the kind is read as of a day by the bar above it; sheets and maps have a day of their own. */
export function isDated(kind: DiagramKind): boolean {
  return DATED.includes(kind)
}

/** The day on which a view is looked at; looking changes nothing of it. */
export function ViewDay() {
  const { t } = useStrings()
  const { props, board, kept: view, viewing } = useEditor()
  const { today } = props
  const { shownModel: model } = board
  const days = useMemo(
    () =>
      daysWorthLooking([model], today, {
        plan: (plan, milestone) => t('toolbar.dayPlan', { plan, milestone }),
        phase: (phase, name) => t(PHASE_DAYS[phase] ?? 'toolbar.dayLive', { name }),
        board: (name) => t('toolbar.dayBoard', { name }),
      }),
    [model, today, t],
  )
  return (
    <DayControl
      day={board.lookingAt}
      groups={days.length > 0 ? [{ heading: t('toolbar.dayHere'), days }] : []}
      onChange={(day) => viewing.show(view.id, day)}
      note={t('toolbar.dayNote')}
      data-guide="board.day"
    />
  )
}

const PHASE_DAYS: Readonly<Record<string, string>> = {
  live: 'toolbar.dayLive',
  retiring: 'toolbar.dayRetiring',
  retired: 'toolbar.dayRetired',
}

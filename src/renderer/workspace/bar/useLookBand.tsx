import { useMemo } from 'react'

import { shownAsOf } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { undoStep } from '#renderer/session/undoStep.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'
import { carriedPlan } from './carriedPlan.ts'

type Bands = readonly (BandProps & { readonly id: string })[]

const NO_BANDS: Bands = []

/** Says that a view is looked at on another day than its own, and offers to go back or to keep that day. */
export function useLookBand(
  { planAlong, session, viewing }: Pick<WorkspaceParts, 'planAlong' | 'session' | 'viewing'>,
  view: StoredDiagram | undefined,
  looking: boolean,
): Bands {
  const { services, todayDay } = useParts()
  const { prefs, s, toasts } = services
  const { language } = prefs
  const { notify } = toasts
  const latest = useLatest({ session, notify, back: planAlong.back })
  const { days, forget, show } = viewing
  const { plan } = planAlong
  const { readOnly } = session

  return useMemo(() => {
    if (!view || !looking) return NO_BANDS
    const { id, name, asOf } = view
    const day = shownAsOf(view, days)
    const said = (each: string | undefined) =>
      each === undefined ? s('frame.lookingDayToday') : formatDay(each, language)
    const keep = () => {
      const { session: live, notify: tell } = latest.current
      if (!live.dispatch({ type: 'diagram.update', id, patch: { asOf: day } })) return
      const undo = undoStep(live)
      forget(id)
      tell(s('frame.lookingKept', { view: name, day: said(day) }), 'success', {
        label: s('frame.lookingUndo'),
        onClick() {
          if (!undo()) tell(s('shell.undoPassed'), 'info')
        },
      })
    }
    const along = plan && carriedPlan(plan, day ?? todayDay, (next) => show(id, next))
    return [
      {
        id: 'looking',
        tone: 'looking',
        dataGuide: 'board.look',
        title: s('frame.lookingAt', { day: said(day) }),
        detail: s('frame.lookingDetail'),
        ...along,
        action: (
          <>
            {along && (
              <Button size="small" data-testid="looking-plan" onClick={() => latest.current.back()}>
                {s('plan.backToPlan')}
              </Button>
            )}
            <Button size="small" variant="primary" data-testid="looking-back" onClick={() => forget(id)}>
              {asOf === undefined ? s('frame.lookingToday') : s('frame.lookingBack', { day: said(asOf) })}
            </Button>
            {!readOnly && (
              <Button size="small" data-testid="looking-keep" onClick={keep}>
                {s('frame.lookingKeep')}
              </Button>
            )}
          </>
        ),
      },
    ]
  }, [view, looking, days, forget, show, plan, todayDay, readOnly, s, language, latest])
}

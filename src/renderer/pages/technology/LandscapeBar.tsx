import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { ColourMenu } from '#renderer/kit/viewBar/ColourMenu.tsx'
import { DayControl } from '#renderer/kit/viewBar/DayControl.tsx'
import { ViewBar } from '#renderer/kit/viewBar/ViewBar.tsx'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'
import { ViewBarMenu } from '#renderer/kit/viewBar/ViewBarMenu.tsx'
import { daysWorthLooking } from '#renderer/model/days/daysWorthLooking.ts'
import { LANDSCAPE_COLOURS } from '#renderer/model/technology/landscapeColours.ts'
import { applicationList } from '#renderer/model/technology/landscapeLists.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useChoose, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { showMenu } from './chain/showMenu.ts'
import { useLandscape } from './landscapeParts.ts'
import { COLOUR_WORD } from './lens/lensValues.ts'

export type LandscapeReading = 'chain' | 'matrix'

interface LandscapeBarProps {
  readonly reading: LandscapeReading
  readonly onExport: () => void
}

/** How a landscape is read, and what can be done to it. */
export function LandscapeBar({ reading, onExport }: LandscapeBarProps) {
  const { t } = useStrings()
  const choose = useChoose()
  const { more, showing } = useLandscape()
  const { lens, query, seek, setLens } = showing
  return (
    <ViewBar
      label={t('landscape.page')}
      data-guide="landscape.bar"
      reading={
        <Segmented
          quiet
          label={t('landscape.reading')}
          data-guide="landscape.reading"
          value={reading}
          options={[
            { value: 'chain', label: t('landscape.chain') },
            { value: 'matrix', label: t('landscape.matrix') },
          ]}
          onChange={(tab) => choose({ tab })}
        />
      }
      show={
        <ViewBarMenu label={t('landscape.show')} items={showMenu(showing, t)} data-guide="landscape.show" />
      }
      colour={
        <ColourMenu
          data-guide="landscape.colour"
          questions={LANDSCAPE_COLOURS.map((id) => ({ id, label: t(COLOUR_WORD[id]) }))}
          value={lens}
          onChange={(id) => setLens(LANDSCAPE_COLOURS.find((each) => each === id))}
        />
      }
      day={<LandscapeDay />}
      find={<FindField label={t('landscape.filter')} value={query} onChange={seek} />}
      exportAs={<ViewBarButton onClick={onExport}>{t('landscape.export')}</ViewBarButton>}
      more={<MoreMenu items={more} />}
    />
  )
}

const PHASE_DAYS: Readonly<Record<string, string>> = {
  live: 'landscape.dayLive',
  retiring: 'landscape.dayRetiring',
  retired: 'landscape.dayRetired',
}

/** The day on which the landscape is read; looking changes nothing of the view. */
function LandscapeDay() {
  const { t } = useStrings()
  const { landscape, onDay, view } = useLandscape()
  const { model } = useScopeSession()
  const { todayDay, tree } = useParts()
  const { index, models } = tree
  const here = useScopeUp()
  const days = useMemo(() => {
    const keepers = new Set(applicationList(landscape).map(({ id }) => index.lookup(id)?.master))
    const others = models
      .filter(({ path }) => path !== here && keepers.has(path))
      .map(({ model: { elements, transitions = [] } }) => ({ elements, transitions, diagrams: [] }))
    return daysWorthLooking([model, ...others], todayDay, {
      plan: (plan, milestone) => t('landscape.dayPlan', { plan, milestone }),
      phase: (phase, name) => t(PHASE_DAYS[phase] ?? 'landscape.dayLive', { name }),
      board: (name) => t('landscape.dayBoard', { name }),
    })
  }, [landscape, index, models, model, here, todayDay, t])
  return (
    <DayControl
      day={view.asOf}
      groups={days.length > 0 ? [{ heading: t('landscape.dayHere'), days }] : []}
      onChange={onDay}
      data-guide="landscape.day"
    />
  )
}

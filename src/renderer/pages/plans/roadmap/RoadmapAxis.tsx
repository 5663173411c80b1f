import type { ReactNode } from 'react'

import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useSeamWidth } from '#renderer/shell/preferences/useSeamWidth.ts'
import { useViewerKeep } from '#renderer/shell/preferences/useViewerKeeps.ts'

import { usePlansAccess } from '../plansAccess.ts'
import { keptView, openingView } from '../timeAxis/axisView.ts'
import { NAMES_DEFAULT, TimeAxis } from '../timeAxis/TimeAxis.tsx'
import { useRoadmap } from './roadmapContext.ts'

interface RoadmapAxisProps {
  readonly head: ReactNode
  readonly children: ReactNode
}

/** The axis as the person last left it. Moving it draws the bars again, and not the rows. */
export function RoadmapAxis({ head, children }: RoadmapAxisProps) {
  const { todayDay: today } = useParts()
  const { board } = usePlansAccess()
  const { dates } = useRoadmap()
  const [view, setView] = useViewerKeep('roadmap.axis', keptView, () => openingView(today))
  const [width, onWidth] = useSeamWidth('roadmap.labels', NAMES_DEFAULT)
  return (
    <TimeAxis
      view={view}
      onViewChange={setView}
      today={today}
      day={board?.day === today ? undefined : board?.day}
      onDayChange={board?.show}
      dates={dates}
      head={head}
      names={{ width, onWidth }}
      data-guide="roadmap.axis"
    >
      {children}
    </TimeAxis>
  )
}

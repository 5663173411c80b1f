import { useState } from 'react'

import type { AxisView } from '../timeAxis/axisView.ts'
import { TimeAxis } from '../timeAxis/TimeAxis.tsx'
import { TimeAxisGroup } from '../timeAxis/TimeAxisGroup.tsx'
import { TimeAxisRow } from '../timeAxis/TimeAxisRow.tsx'
import { TimeBar } from '../timeAxis/TimeBar.tsx'
import { TimeMilestones } from '../timeAxis/TimeMilestones.tsx'
import { TimeStrip } from '../TimeStrip.tsx'

const TODAY = '2026-06-10'
const MILESTONES = [
  { id: '0', day: '2025-09-01', label: 'Councils agree' },
  { id: '1', day: '2026-10-01', label: 'Reminders by mail' },
  { id: '2', day: '2026-10-20', label: 'Bills by mail' },
  { id: '3', day: '2031-01-01', label: 'Digital post live' },
  { id: '4', day: '2032-06-30', label: 'Printers sold' },
]
/** Two a season, so near to each other that they share marks side by side. */
const DENSE = Array.from({ length: 24 }, (_, at) => {
  const month = 1 + 3 * Math.floor((at % 8) / 2)
  return {
    id: `${at}`,
    day: `${2028 + Math.floor(at / 8)}-${String(month).padStart(2, '0')}-${at % 2 === 0 ? '05' : '20'}`,
    label: `Street ${at + 1}`,
  }
})
const ignore = () => {}

export const StripOfAPlan = () => (
  <TimeStrip
    label="Window and milestones"
    today={TODAY}
    from="2025-01-06"
    to="2032-06-30"
    items={MILESTONES}
    pickedId="3"
    onPick={ignore}
  />
)

interface AxisProps {
  readonly first: AxisView
  readonly day?: string
}

function Axis({ first, day }: AxisProps) {
  const [view, setView] = useState(first)
  return (
    <TimeAxis
      view={view}
      onViewChange={setView}
      today={TODAY}
      day={day}
      onDayChange={ignore}
      dates={MILESTONES.map((milestone) => milestone.day)}
      head={null}
      names={{ width: 260, onWidth: ignore }}
    >
      <TimeAxisGroup
        label="Plans"
        count="3"
        switched={{ label: 'Hide ended', on: false, onChange: ignore }}
      />
      <TimeAxisRow
        tall
        picked="self"
        label="Leave the letter press"
        aside={<span className="kit-code">TR-0003</span>}
        onOpen={ignore}
      >
        <TimeBar
          from="2025-01-06"
          to="2032-06-30"
          name="Running"
          tone="running"
          marks={MILESTONES.map((milestone) => milestone.day)}
          onOpen={ignore}
        />
        <TimeBar from="2031-01-01" to="2032-06-30" name="Both run" tone="shadow" />
        <TimeMilestones items={MILESTONES} onOpen={ignore} />
      </TimeAxisRow>
      <TimeAxisRow
        tall
        label="One account for every customer of Kundenbetreuungsgesellschaft"
        onOpen={ignore}
      >
        <TimeBar from="2027-03-01" to="2033-12-31" name="Agreed" tone="agreed" onOpen={ignore} />
      </TimeAxisRow>
      <TimeAxisRow tall label="Hourly readings" onOpen={ignore}>
        <TimeBar
          from="2028-01-01"
          to={undefined}
          name="Draft"
          tone="draft"
          marks={DENSE.map((milestone) => milestone.day)}
          onOpen={ignore}
        />
        <TimeMilestones items={DENSE} onOpen={ignore} />
      </TimeAxisRow>
      <TimeAxisGroup label="Applications with dates" count="1 of 24" />
      <TimeAxisRow label="Letter press" picked="related" onOpen={ignore}>
        <TimeBar from={undefined} to="2024-12-31" name="Live" tone="live" />
        <TimeBar from="2025-01-01" to="2032-06-29" name="Retiring" tone="retiring" />
        <TimeBar from="2032-06-30" to={undefined} name="Retired" tone="gone" />
      </TimeAxisRow>
      <TimeAxisGroup
        label="Interfaces with dates"
        count="14, folded"
        fold={{ folded: true, onToggle: ignore }}
      />
    </TimeAxis>
  )
}

export const AxisOverYears = () => <Axis first={{ start: '2024-01-01', days: 4749 }} />
export const AxisOverWeeks = () => <Axis first={{ start: '2026-05-25', days: 84 }} day="2026-06-24" />
export const AxisOverACentury = () => <Axis first={{ start: '1990-01-01', days: 36525 }} day="2200-01-01" />

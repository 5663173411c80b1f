import { SCOPE, VIEWS } from '../mockNames.tsx'
import { ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const SCALES = [
  'kit.axis.weeks',
  'kit.axis.months',
  'kit.axis.quarters',
  'kit.axis.years',
  'kit.axis.today',
  'kit.axis.fit',
]

const BARS = [
  { name: 'TR-0002 Bring in yard management', kind: 'plan', from: 10, to: 70 },
  { name: 'Yard Management', kind: 'live', from: 45, to: 100 },
  { name: 'Rating (legacy)', kind: 'retiring', from: 0, to: 60 },
  { name: 'Tariff Engine', kind: 'live', from: 55, to: 100 },
]

export const RoadmapPicture = () => (
  <MockScreen trail={SCOPE} tabs={VIEWS} crop>
    <ViewBar items={SCALES} on="kit.axis.months" />
    <div className="mock-time">
      {BARS.map(({ name, kind, from, to }) => (
        <div key={name}>
          <span>{name}</span>
          <div
            className="mock-time__bar"
            data-kind={kind}
            style={{ marginInlineStart: `${from}%`, width: `${to - from}%` }}
          />
        </div>
      ))}
      <i />
    </div>
  </MockScreen>
)

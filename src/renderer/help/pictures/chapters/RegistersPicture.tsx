import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { ORGANISATION } from '../mockNames.tsx'
import { Say, ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const TABS = ['register.tabApplications', 'register.tabServices', 'register.tabPlatforms']

const ROWS = [
  { name: 'Billing', lifecycle: 'lifecycle.live', findings: 1 },
  { name: 'Dispatch', lifecycle: 'lifecycle.live', findings: 0 },
  { name: 'Rating (legacy)', lifecycle: 'lifecycle.retiring', findings: 2 },
]
const TRACKS = { gridTemplateColumns: '1.2fr 1.4fr 0.8fr 0.6fr' }

export const RegistersPicture = () => (
  <MockScreen trail={ORGANISATION} tabs={['frame.applications']} on={0} crop>
    <ViewBar items={TABS} on="register.tabApplications" />
    <div className="mock-grid">
      <div style={TRACKS}>
        <Say k="register.colName" />
        <Say k="register.colMaster" />
        <Say k="register.colLifecycle" />
        <Say k="register.colFindings" />
      </div>
      {ROWS.map(({ name, lifecycle, findings }) => (
        <div key={name} style={TRACKS}>
          <span>{name}</span>
          <span>Warehouse</span>
          <Say k={lifecycle} />
          <span>
            {findings > 0 && (
              <>
                <Mark kind="fix" /> {findings}
              </>
            )}
          </span>
        </div>
      ))}
    </div>
  </MockScreen>
)

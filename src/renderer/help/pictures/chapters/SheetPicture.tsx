import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { ORGANISATION } from '../mockNames.tsx'
import { Say, ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const BAR = ['sheet.reading.poster', 'sheet.reading.names', 'sheet.reading.coverage', 'kit.colour']
const AREAS = [
  { name: 'Commercial', tiles: { Quote: 'apps', 'Key accounts': 'people' } },
  { name: 'Operations', tiles: { Dispatch: 'apps', 'Dangerous goods': 'none' } },
  { name: 'Finance', tiles: { Invoicing: 'apps', 'Claims settlement': 'none' } },
]

export const SheetPicture = () => (
  <MockScreen trail={ORGANISATION} tabs={['Business architecture']} on={0} crop>
    <ViewBar items={BAR} />
    <div className="mock-phases">
      {['Sell', 'Plan', 'Move', 'Bill'].map((phase) => (
        <span key={phase}>{phase}</span>
      ))}
    </div>
    <div className="mock-columns">
      {AREAS.map(({ name, tiles }) => (
        <div key={name} className="mock-box">
          <strong>{name}</strong>
          {Object.entries(tiles).map(([tile, by]) => (
            <span key={tile} className="mock-tile" data-by={by}>
              {tile}
            </span>
          ))}
        </div>
      ))}
    </div>
    <div>
      <Say k="sheet.coverage" />: <Mark kind="cov-apps" /> <Say k="sheet.lens.covered.apps" />
      {' · '}
      <Mark kind="cov-people" /> <Say k="sheet.lens.covered.people" />
      {' · '}
      <Mark kind="cov-none" /> <Say k="sheet.lens.covered.none" />
    </div>
  </MockScreen>
)

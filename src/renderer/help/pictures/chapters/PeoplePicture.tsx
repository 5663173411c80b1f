/*
 * Lists four people with their roles, the last one with a dash in a warning chip.
 */
import { ORGANISATION, PEOPLE } from '../mockNames.tsx'
import { Chip } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

/**
 * People are picked by position, so reordering PEOPLE changes who holds which role here and in the
 * organisation chart.
 */
export const PeoplePicture = () => (
  <MockScreen trail={ORGANISATION} tabs={['frame.people']} on={0} crop>
    <div className="mock-rows">
      <div>
        <strong>{PEOPLE[0]}</strong> · Head in Terminal
      </div>
      <div>
        <strong>{PEOPLE[1]}</strong> · Lead in Dock crew <Chip>+1</Chip>
      </div>
      <div>
        <strong>{PEOPLE[2]}</strong> · Product owner in Dock crew
      </div>
      <div>
        <strong>{PEOPLE[3]}</strong> · <Chip tone="warn">—</Chip>
      </div>
    </div>
  </MockScreen>
)

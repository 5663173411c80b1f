import { ORGANISATION, PEOPLE } from '../mockNames.tsx'
import { Chip, Rows, Say } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const ROLES = [
  'Head in Terminal',
  <>
    Lead in Dock crew <Chip>+1</Chip>
  </>,
  'Product owner in Dock crew',
  <Chip tone="warn">—</Chip>,
]

export const PeoplePicture = () => (
  <MockScreen trail={ORGANISATION} tabs={[<Say k="frame.people" />]} on={0} crop>
    <Rows
      rows={PEOPLE.map((name, at) => (
        <>
          <strong>{name}</strong> · {ROLES[at]}
        </>
      ))}
    />
  </MockScreen>
)

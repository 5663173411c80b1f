/*
 * Shows a poster of business blocks, each with four tiles whose data-by says what covers them. The
 * bar gets children instead of items, as one entry holds two readings with one of them strong.
 */
import { ORGANISATION } from '../mockNames.tsx'
import { Say, ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const BLOCKS = ['Commercial', 'Operations', 'Finance', 'Assets and fleet']
const COVERED_BY = ['none', 'apps', 'people']

/**
 * Adding the block's index shifts the pattern: the first block runs none, apps, people, none and
 * the second apps, people, none, apps. The 3 is the length of COVERED_BY and has to follow it.
 */
export const PosterPicture = () => (
  <MockScreen trail={ORGANISATION} tabs={['Business architecture']} on={0} crop>
    <ViewBar>
      <Say k="sheet.reading.poster" />
      <span>
        <strong>
          <Say k="sheet.poster.read" />
        </strong>{' '}
        | <Say k="sheet.poster.design" />
      </span>
      <Say k="kit.colour" />
      <Say k="kit.day" />
    </ViewBar>
    <div className="mock-band">Ship a consignment</div>
    <div className="mock-columns">
      {BLOCKS.map((name, block) => (
        <div key={name} className="mock-box">
          <strong>{name}</strong>
          <div className="mock-tiles">
            {[0, 1, 2, 3].map((tile) => (
              <span key={tile} className="mock-tile" data-by={COVERED_BY[(tile + block) % 3]} />
            ))}
          </div>
        </div>
      ))}
    </div>
  </MockScreen>
)

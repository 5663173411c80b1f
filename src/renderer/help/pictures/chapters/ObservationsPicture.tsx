/*
 * Shows observations traced to a solution, as four lanes side by side under a bar of stages. The
 * lanes come from a table of kinds and numbered titles.
 */
import { SCOPE } from '../mockNames.tsx'
import { ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const STAGES = [
  'observation.stageSeen',
  'observation.stageWhy',
  'observation.stageSolve',
  'observation.stageResults',
]

/**
 * The order here is the order on screen, for the lanes and for the nodes within them, since keys
 * like "OB-0001" are listed as written. The kind is both the key of a lane and the data-kind of
 * its nodes, so each lane needs its own.
 */
const LANES = [
  {
    kind: 'seen',
    nodes: { 'OB-0001': 'Quoted one price, billed another', 'OB-0002': 'Two delivery estimates' },
  },
  { kind: 'cause', nodes: { 'CA-0001': 'Two systems compute a price' } },
  { kind: 'root', nodes: { 'RC-0004': 'Pricing rules have no single owner' } },
  { kind: 'solution', nodes: { 'SO-0001': 'One place where a price is decided' } },
]

export const ObservationsPicture = () => (
  <MockScreen trail={SCOPE} tabs={['common.observations']} on={0} crop>
    <ViewBar items={STAGES} on="observation.stageWhy" />
    <div className="mock-columns">
      {LANES.map(({ kind, nodes }) => (
        <div key={kind} className="mock-lane">
          {Object.entries(nodes).map(([number, title]) => (
            <div key={number} className="mock-node" data-kind={kind}>
              <strong>{number}</strong> {title}
            </div>
          ))}
        </div>
      ))}
    </div>
  </MockScreen>
)

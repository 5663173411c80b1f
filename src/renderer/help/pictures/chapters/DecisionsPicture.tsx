/*
 * Shows decisions in two halves: on the left the list in three groups, on the right the open one
 * with its steps and text.
 */
import { SCOPE, VIEWS } from '../mockNames.tsx'
import { Rows, Say, Split } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

/**
 * Used for the row and for the title on the right, so that both name the same decision.
 */
const OPEN = 'ADR-0003 Keep carrier rates in the tariff engine'

/**
 * No current tab is passed, so MockScreen marks the home. The first step is flagged as done, the
 * second as current and the last not at all.
 */
export const DecisionsPicture = () => (
  <MockScreen trail={SCOPE} tabs={VIEWS} crop>
    <Split wide>
      <div className="mock-home">
        <Rows title="adr.groupOpen" rows={[OPEN]} />
        <Rows
          title="adr.groupInForce"
          rows={['ADR-0002 Buy a yard system', 'ADR-0001 One place where a price is decided']}
        />
        <Rows title="adr.groupEnded" rows={[]} />
      </div>
      <div className="mock-home">
        <div className="mock-phases">
          <span data-done>
            <Say k="adr.statusProposed" />
          </span>
          <span data-on>
            <Say k="adr.statusReviewing" />
          </span>
          <span>
            <Say k="adr.statusAccepted" />
          </span>
        </div>
        <div className="mock-title">{OPEN}</div>
        <p>Context and problem statement. Considered options. Decision outcome.</p>
      </div>
    </Split>
  </MockScreen>
)

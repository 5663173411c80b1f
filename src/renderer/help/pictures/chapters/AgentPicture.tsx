/*
 * Shows a view while an agent works on it: cards on a canvas, two of them flagged as changed by
 * the agent, and a line with a stop button below. That line stands beside the canvas inside the
 * main area, not within it.
 */
import { Card } from '#renderer/kit/marks/Card.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'

import { VIEW, VIEWS } from '../mockNames.tsx'
import { Btn, Canvas } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

export const AgentPicture = () => (
  <MockScreen trail={VIEW} tabs={VIEWS} on={0} crop>
    <Canvas>
      <Card name="Order Management" agentChanged />
      <Card name="Dispatch" />
      <Card name="Route Optimiser" agentChanged />
    </Canvas>
    <div className="mock-agent">
      <Mark kind="agent" /> Claude Code · tidying Application landscape · 3 <Btn k="agent.stop" />
    </div>
  </MockScreen>
)

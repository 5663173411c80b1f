import { VIEW } from '../mockNames.tsx'
import { Rows, Say, ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

export const GuidancePicture = () => (
  <MockScreen trail={VIEW} tabs={[<Say k="guidance.title" />]} on={0} crop>
    <ViewBar
      items={[
        <strong>
          <Say k="guidance.tab.principles" />
        </strong>,
        <Say k="guidance.tab.topics" />,
        <Say k="guidance.tab.blocks" />,
      ]}
    />
    <Rows
      rows={['PR-0001 Buy before build', 'PR-0002 One source for every fact', 'PR-0003 Tell, do not ask']}
    />
  </MockScreen>
)

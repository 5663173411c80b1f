/*
 * Shows the guidance page with its first tab chosen and three principles listed below.
 */
import { VIEW } from '../mockNames.tsx'
import { Rows, ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const TABS = ['guidance.tab.principles', 'guidance.tab.topics', 'guidance.tab.blocks']

/**
 * The chosen tab is named by its key, which has to match an entry of TABS.
 */
export const GuidancePicture = () => (
  <MockScreen trail={VIEW} tabs={['guidance.title']} on={0} crop>
    <ViewBar items={TABS} on="guidance.tab.principles" />
    <Rows
      rows={['PR-0001 Buy before build', 'PR-0002 One source for every fact', 'PR-0003 Tell, do not ask']}
    />
  </MockScreen>
)

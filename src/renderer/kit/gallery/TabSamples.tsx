/*
 * Shows tabs in a wide and a narrow place, the press for help, and names that can be changed in
 * place. One state drives both strips, so choosing in either moves the other too.
 */
import { useState } from 'react'

import { HelpPlaceProvider } from '../tabs/helpPlace.ts'
import { HelpPress } from '../tabs/HelpPress.tsx'
import { PressName } from '../tabs/PressName.tsx'
import { TabPanel, Tabs } from '../tabs/Tabs.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

const ITEMS = [
  { value: 'facts', label: 'Properties' },
  { value: 'look', label: 'Appearance' },
  { value: 'talk', label: 'Comments', count: 2 },
]
const NAME = { heading: 'kit-record__title', press: '', field: '', refused: '' }

export function Tabstrips() {
  // Must start with a value from ITEMS. The panel gets the same value and the same id as the wide
  // strip, which ties the two together.
  const [value, choose] = useState('facts')
  // Returns a reason for whatever name is given, so a rename here always ends in the refusal.
  const refuse = () => 'There is one already.'
  return (
    <SampleRows title="Tabs, help and names">
      <Tabs id="wide" label="Record" items={ITEMS} value={value} onChange={choose} />
      <TabPanel id="wide" value={value}>
        Their words fit.
      </TabPanel>
      <div style={{ width: '14rem' }}>
        <Tabs label="Narrow" items={ITEMS} value={value} onChange={choose} />
      </div>
      <Row of="help">
        <HelpPlaceProvider value={() => {}}>
          <HelpPress at="plans" about="plans" />
        </HelpPlaceProvider>
      </Row>
      <PressName heading="h2" classes={NAME} name="Hourly readings stay in our own store" onRename={refuse} />
      <PressName
        heading="h2"
        classes={NAME}
        name="Handelsregisterdatenaustauschschnittstelle"
        onRename={refuse}
        renameRequest={1}
        renameAtOnce
      />
    </SampleRows>
  )
}

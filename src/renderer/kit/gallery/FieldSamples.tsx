import { useState } from 'react'

import { DateInput } from '../fields/DateInput.tsx'
import { SectionHeading } from '../fields/SectionHeading.tsx'
import { Select } from '../fields/Select.tsx'
import { Switch } from '../fields/Switch.tsx'
import { Opened } from './Opened.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

export function Switches() {
  const ignore = () => {}
  return (
    <SampleRows title="Switches">
      <SectionHeading>Folder history</SectionHeading>
      <Row of="live">
        <Switch checked label="Pull when opening" onChange={ignore} />
        <Switch checked={false} label="Push after a snapshot" onChange={ignore} />
      </Row>
      <Row of="disabled">
        <Switch checked disabled label="Pull when opening" onChange={ignore} />
        <Switch checked={false} disabled label="Push after a snapshot" onChange={ignore} />
      </Row>
    </SampleRows>
  )
}

const OWNERS = [
  { value: 'metering', label: 'Metering team', group: 'Customers' },
  { value: 'billing', label: 'Billing and collection team', group: 'Customers' },
  { value: 'field', label: 'Field service', group: 'Network' },
]

export function SelectOpen() {
  const [owner, setOwner] = useState('billing')
  return (
    <SampleRows title="A select">
      <Opened>
        <div style={{ width: '18rem' }}>
          <Select aria-label="Owner" value={owner} options={OWNERS} onChange={setOwner} />
        </div>
      </Opened>
    </SampleRows>
  )
}

export function CalendarOpen() {
  const [day, setDay] = useState('2026-03-12')
  return (
    <SampleRows title="A calendar">
      <Opened>
        <div style={{ width: '12rem' }}>
          <DateInput aria-label="Live since" value={day} min="2026-03-04" onChange={setDay} />
        </div>
      </Opened>
    </SampleRows>
  )
}

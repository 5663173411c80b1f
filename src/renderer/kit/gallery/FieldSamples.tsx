import { SectionHeading } from '../fields/SectionHeading.tsx'
import { Switch } from '../fields/Switch.tsx'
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

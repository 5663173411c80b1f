/*
 * Shows a single picker, a picker for many, and a set of property rows with a colour field and a
 * section below. Nothing is held in state, so picking, adding or removing leaves the values passed
 * in as they are.
 */
import { ColorField } from '../fields/ColorField.tsx'
import { Picker } from '../picker/Picker.tsx'
import { PickerMany } from '../picker/PickerMany.tsx'
import { always, whenFilled } from '../propertyRows/inspectorRow.ts'
import { InspectorSection } from '../propertyRows/InspectorSection.tsx'
import { PropertyRow } from '../propertyRows/PropertyRow.tsx'
import { RowSet } from '../propertyRows/RowSet.tsx'
import { SampleRows } from './SampleRows.tsx'

const ignore = () => {}
/**
 * One option of each kind: plain, refused with its reason, and with a detail from another scope.
 */
const PLATFORMS = [
  { id: 'hall', label: 'Own data centre, hall 2', group: 'In this scope' },
  { id: 'yard', label: 'Oostdam yard', group: 'In this scope', refused: 'It lies inside this one.' },
  { id: 'cloud', label: 'Shared cloud', group: 'In other scopes', detail: 'Corporate services' },
]

export function Pickers() {
  // Makes four rows with no value and with `false` as the third argument of `whenFilled`. They
  // follow the one row that has a value, `Plans`, which goes through `always` instead, so the set
  // mixes both sorts.
  const rows = ['Owner', 'Vendor', 'Successor', 'Certainty'].map((label) =>
    whenFilled(label, label, false, () => <PropertyRow label={label} edit="text" />),
  )
  return (
    <SampleRows title="Pickers and sets of rows">
      <div style={{ display: 'grid', gridTemplateColumns: '20rem 20rem 20rem', gap: '3rem' }}>
        <Picker
          label="Hosted on"
          options={PLATFORMS}
          selected="hall"
          placeholder="Find a platform"
          onPick={ignore}
          hint="Type to narrow it down."
        />
        <PickerMany
          label="Uses"
          chosen={PLATFORMS.slice(0, 1)}
          options={PLATFORMS}
          onAdd={ignore}
          onRemove={ignore}
          onDone={ignore}
        />
        <div>
          <RowSet
            surface="panel"
            rows={[
              always('plans', 'Plans', () => <PropertyRow label="Plans" value="TR-0007 Hourly readings" />),
              ...rows,
            ]}
          />
          <ColorField label="Accent colour" ariaLabel="Accent colour" value="#4c88d3" onChange={ignore} />
          <InspectorSection title="Element" note="lifecycle, owner, where it runs">
            Folded
          </InspectorSection>
        </div>
      </div>
    </SampleRows>
  )
}

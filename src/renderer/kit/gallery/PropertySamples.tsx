/*
 * Lays out rows of label and value in lists of different widths, and one list with a row already
 * open for editing. The same Decision list is repeated across three columns, so differences
 * between them come from the width alone. No row gets a handler for a changed value, so edits are
 * not kept by these samples.
 */
import { PropertyRow } from '../propertyRows/PropertyRow.tsx'
import { PropertyRows } from '../propertyRows/PropertyRows.tsx'
import { SampleRows } from './SampleRows.tsx'

const ignore = () => {}
/**
 * Several sentences long, so that the Context row has to wrap in each column, soonest in the
 * narrowest.
 */
const LONG =
  'From 2027 every new meter sends a value each hour. That is 26 million values a day for the whole region. Today the supplier of the meters keeps them and we fetch one value a month for the bill. Leak watch needs the night values within the hour.'

/**
 * The columns are 32, 20 and 13rem wide with 3rem between them, so they need 71rem in all. The
 * list below them shows the line form, whose Vendor row has no edit.
 */
export function PropertyLists() {
  return (
    <SampleRows title="Property rows">
      <div style={{ display: 'grid', gridTemplateColumns: '32rem 20rem 13rem', gap: '3rem' }}>
        <Decision />
        <Decision />
        <Decision />
      </div>
      <PropertyRows line>
        <PropertyRow label="Lifecycle" value="Live" edit="text" />
        <PropertyRow label="Category" value="Core register" edit="text" />
        <PropertyRow label="Vendor" value="In house" />
      </PropertyRows>
    </SampleRows>
  )
}

/**
 * Left unexported because each exported component becomes a sample of its own. The date row keeps
 * 2026-07-01 as its value for editing and passes 1 July 2026 as the text to display; other rows
 * show a mixed value, an empty one and a fixed one.
 */
function Decision() {
  const add = { label: 'Property', items: [{ label: 'Vendor', onSelect: ignore }] }
  return (
    <div>
      <PropertyRows add={add}>
        <PropertyRow label="Proposed by" value="Ada Lindqvist, 3 June 2026" edit="text" />
        <PropertyRow
          label="Decide before"
          value="2026-07-01"
          display="1 July 2026"
          edit="date"
          aside="in 9 days"
        />
        <PropertyRow label="Context" value={LONG} edit="long" />
        <PropertyRow label="Cost" value="210,000 a year" edit="text" />
        <PropertyRow label="Owner" mixed={3} edit="text" />
        <PropertyRow label="Logo" empty="None" edit="text" action={{ label: 'Choose', onPress: ignore }} />
        <PropertyRow label="Code" value="MR" edit="text" />
        <PropertyRow label="Vendor" value="In house" after="Since 2019" />
      </PropertyRows>
    </div>
  )
}

/**
 * The open row stands between two closed ones, so a jump in height or alignment on opening would
 * show against its neighbours.
 */
export function PropertyEditing() {
  return (
    <SampleRows title="A property being edited">
      <div style={{ width: '24rem' }}>
        <PropertyRows>
          <PropertyRow label="Proposed by" value="Ada Lindqvist, 3 June 2026" edit="text" />
          <PropertyRow startOpen label="Decide before" value="2026-07-01" edit="date" />
          <PropertyRow label="Plan" value="Hourly readings" edit="text" />
        </PropertyRows>
      </div>
    </SampleRows>
  )
}

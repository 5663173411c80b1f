/*
 * Lays out the form fields in their states: live, disabled, required, with a hint, with an error
 * and without a value. Samples with a fixed value mostly get a handler that does nothing, so what
 * is on show stays as written; the select, calendar and title samples keep a value in state and
 * respond to input. Samples that need an open popup sit inside `Opened`, which clicks the first
 * button within it once after mounting.
 */
import { useState } from 'react'

import { DateField } from '../fields/DateField.tsx'
import { DateInput } from '../fields/DateInput.tsx'
import { FieldBox } from '../fields/FieldBox.tsx'
import { PickToAdd } from '../fields/PickToAdd.tsx'
import { Select } from '../fields/Select.tsx'
import { SelectField } from '../fields/SelectField.tsx'
import { Switch } from '../fields/Switch.tsx'
import { TextField } from '../fields/TextField.tsx'
import { Tick } from '../fields/Tick.tsx'
import { TitleField, TitleRead } from '../fields/TitleField.tsx'
import { Opened } from './Opened.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

/**
 * Every control here is given a constant `checked`, so a change is dropped and the rows keep
 * showing both positions.
 */
export function Switches() {
  const ignore = () => {}
  return (
    <SampleRows title="Switches">
      <Row of="live">
        <Switch checked label="Pull when opening" onChange={ignore} />
        <Switch checked={false} label="Push after a snapshot" onChange={ignore} />
      </Row>
      <Row of="disabled">
        <Switch checked disabled label="Pull when opening" onChange={ignore} />
        <Switch checked={false} disabled label="Push after a snapshot" onChange={ignore} />
      </Row>
      <Row of="ticks">
        <Tick checked label="Acting" onChange={ignore} />
        <Tick checked={false} label="Title block" hint="Name, date and scope, below it." onChange={ignore} />
        <Tick checked disabled label="There already" onChange={ignore} />
      </Row>
    </SampleRows>
  )
}

/**
 * Shared by the open select and by `Fields`, whose values `billing` and `metering` have to match
 * an entry here. Entries of one group stand next to each other.
 */
const OWNERS = [
  { value: 'metering', label: 'Metering team', group: 'Customers' },
  { value: 'billing', label: 'Billing and collection team', group: 'Customers' },
  { value: 'field', label: 'Field service', group: 'Network' },
]

/**
 * The select has to render a `button` element, as `Opened` looks for nothing else; without one the
 * list would stay closed and no error would tell.
 */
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
  // Starts eight days after `min`, so March 2026 has days on both sides of the limit: 1 to 3 March
  // lie before it, the chosen 12 March after it.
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

/**
 * Dates are written as year, month and day, as in `2091-03-04`. The description holds a line break
 * and is given four rows, which shows text that runs over more than one line.
 */
export function Fields() {
  const ignore = () => {}
  return (
    <SampleRows title="Fields">
      <div className="gallery__fields">
        <TextField label="Name" required value="Meter register" onChange={ignore} />
        <SelectField
          label="Owner"
          hint="A team or a person"
          value="metering"
          options={OWNERS}
          onChange={ignore}
        />
        <DateField
          label="Live since"
          error="This day comes after the day it retires."
          value="2091-03-04"
          onChange={ignore}
        />
        <TextField label="Code" placeholder="As in the contract" value="" onChange={ignore} />
        <TextField label="Name" disabled value="Meter register" onChange={ignore} />
        <SelectField label="Owner" disabled value="metering" options={OWNERS} onChange={ignore} />
        <DateField label="Live since" disabled value="2091-03-04" onChange={ignore} />
        <DateField label="Retires" value="" onChange={ignore} />
        <TextField
          label="Description"
          rows={4}
          value={'Keeps what every meter is,\nand where it hangs.'}
          onChange={ignore}
        />
      </div>
    </SampleRows>
  )
}

/**
 * All four fields write to the one `title`, but only the heading and the first field read it back.
 * Typing in one of the other three therefore changes the text at the top, while that field is
 * still handed its literal value. The third has a line break in its value to go with its error.
 */
export function FieldTitles() {
  const [title, setTitle] = useState('Hourly readings stay in our own store, for as long as the law lets us')
  return (
    <SampleRows title="Titles">
      <div style={{ width: '34rem' }}>
        <TitleRead>{title}</TitleRead>
        <TitleField label="Title" value={title} onChange={setTitle} />
        <TitleField label="Title" hint="What was decided" value="" onChange={setTitle} />
        <TitleField label="Title" value={'Two\n'} error="A decision needs one line." onChange={setTitle} />
        <TitleField label="Title" autoFocus value="Being written" onChange={setTitle} />
      </div>
    </SampleRows>
  )
}

/**
 * Covers the shapes an option can take: with a group and a note, disabled, and with no group at
 * all.
 */
const TEAMS = [
  { id: 'metering', label: 'Metering team', group: 'Customers', note: 'Vennmark Water' },
  { id: 'billing', label: 'Billing and collection team', group: 'Customers', note: 'Vennmark Water' },
  { id: 'field', label: 'Field service', group: 'Network', disabled: true },
  { id: 'board', label: 'Board' },
]

export function FieldBoxes() {
  const ignore = () => {}
  return (
    <SampleRows title="Labelled ready-made fields">
      <div className="gallery__fields">
        <FieldBox fullWidth label="Name" required value="Meter register" helperText="As people know it" />
        <FieldBox fullWidth label="Name" disabled value="Meter register" />
        <FieldBox fullWidth label="Name" error helperText="Taken" value="Meter register" />
        <PickToAdd label="Add a team" options={TEAMS} field="Team" nothing="No team" onPick={ignore}>
          Serves two teams
        </PickToAdd>
      </div>
    </SampleRows>
  )
}

/**
 * Has the same options as the closed one in `FieldBoxes`; `onPick` drops the choice, so picking a
 * team leaves the sample's data as it is.
 */
export function PickerOpen() {
  return (
    <SampleRows title="A picker">
      <Opened>
        <div style={{ width: '24rem' }}>
          <PickToAdd label="Add a team" options={TEAMS} field="Team" nothing="No team" onPick={() => {}} />
        </div>
      </Opened>
    </SampleRows>
  )
}

/*
 * Collects small pieces of records that have no sample file of their own: date fields in a fixed
 * order, a note and a line that says how much of a list is shown.
 */
import { OrderedDateFields } from '../fields/OrderedDateFields.tsx'
import { ListMore } from '../list/ListMore.tsx'
import { WhyNote } from '../recordPage/WhyNote.tsx'
import { Opened } from './Opened.tsx'
import { SampleRows } from './SampleRows.tsx'

/**
 * Needs an entry for each of the keys passed below, as label looks its text up here.
 */
const PHASES = { planned: 'Planned', live: 'Live since', retires: 'Retires' }

export function RecordPieces() {
  return (
    <SampleRows title="Pieces of records">
      <OrderedDateFields
        keys={['planned', 'live', 'retires'] as const}
        values={{ live: '2026-03-04' }}
        label={(phase) => PHASES[phase]}
        accepts={() => true}
        refusal="Out of order."
        onChange={() => {}}
      />
      <Opened>
        <WhyNote>Only a domain’s owner can hand it over, so that nobody loses one by accident.</WhyNote>
        <ListMore said="40 of 214 shown">
          <button className="kit-link">Show all</button>
        </ListMore>
      </Opened>
    </SampleRows>
  )
}

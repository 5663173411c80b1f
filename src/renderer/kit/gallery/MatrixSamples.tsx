/*
 * Builds a responsibility matrix from two compact tables, and shows a matrix in full and in a
 * narrow, plain form. `ROLES` gives the columns and their groups, `DUTIES` the rows, the answering
 * team and the letters. Both are flattened once at load, and `cellOf` joins them again by row id
 * and column position.
 */
import { type CSSProperties, useState } from 'react'

import { Mark } from '../marks/Mark.tsx'
import { Matrix } from '../matrix/Matrix.tsx'
import type { MatrixCell, MatrixPick } from '../matrix/matrixRecords.ts'

const ROLES = {
  Customers: ['Head of Customers', 'Metering lead', 'Metering clerk', 'Contact agent'],
  'Field service': ['Field lead', 'Planner', 'Meter fitter', 'Store keeper'],
  Support: ['Domain architect', 'Data steward', 'Handelsregisterbeauftragter', 'Buyer'],
}
/**
 * The order here is the index into each duty's letters, twelve roles for twelve characters. Adding
 * or moving a role in `ROLES` shifts the letters after it, so the strings must change with it.
 */
const COLUMNS = Object.entries(ROLES).flatMap(([group, roles]) =>
  roles.map((id) => ({ id, label: id, group })),
)
const GROUPS = Object.keys(ROLES).map((id) => ({ id, label: id }))

/** Each row with who answers for it and its letters, one place for each role. */
const DUTIES = {
  Meters: {
    'Give out meter numbers': ['Metering team', 'IA R  I  C  '],
    'Swap a meter': ['Field service', ' C  ARRI    '],
    'Keep places correct': ['Metering team', ' B C  CR    '],
    'Take out old meters': ['', ' I  CRR     '],
  },
  Readings: {
    'Collect readings': ['Metering team', ' AR     CCI '],
    'Judge odd readings': ['Metering team', 'IAR C       '],
    'Share readings': ['Customers', 'AR      CCR '],
    'Delete after two years': ['Data office', 'I        ARC'],
  },
  Stock: { 'Order meters': ['Field service', '    A  R   C'] },
}
/**
 * Puts each heading before its duties, which refer to it through `parent`. The first four rows are
 * `Meters` and three of its duties, which is what `MatricesPlain` slices off.
 */
const ROWS = Object.entries(DUTIES).flatMap(([heading, duties]) => [
  { id: heading, label: heading, heading: true },
  ...Object.keys(duties).map((id) => ({ id, label: id, parent: heading })),
])
/**
 * Merges the duties of all headings into one lookup, so a duty name must occur once; a repeat
 * would replace the earlier entry. Headings are absent, hence the `undefined` in the type.
 */
const BY_ROW = Object.assign({}, ...Object.values(DUTIES)) as Record<string, [string, string] | undefined>
const CELLS: Record<string, MatrixCell> = {
  A: { show: 'A', meaning: 'accountable', tone: 'solid' },
  B: { show: 'A/R', meaning: 'accountable and responsible', tone: 'solid' },
  C: { show: 'C', meaning: 'consulted', tone: 'plain' },
  I: { show: 'I', meaning: 'informed', tone: 'plain' },
  R: { show: 'R', meaning: 'responsible', tone: 'soft' },
}
/**
 * For `Keep places correct` and `Meter fitter` the column index is 6, the letter there is C, and
 * the cell means consulted. A space, a heading row or an unknown column finds no entry and gives
 * `undefined`.
 */
const cellOf = (row: string, column: string) =>
  CELLS[BY_ROW[row]?.[1][COLUMNS.findIndex(({ id }) => id === column)] ?? '']
const ANSWER = {
  label: 'Answers for it',
  of: (row: string) =>
    BY_ROW[row]?.[0] === '' ? (
      <>
        <Mark kind="review" /> no one
      </>
    ) : (
      BY_ROW[row]?.[0]
    ),
}

export function Matrices() {
  const [pick, select] = useState<MatrixPick>({ row: 'Keep places correct', column: 'Meter fitter' })
  return (
    <div style={{ padding: 'var(--s-5)' }}>
      <Matrix
        label="Responsibilities"
        rowHeading="Responsibility"
        rows={ROWS}
        columns={COLUMNS}
        columnGroups={GROUPS}
        cellOf={cellOf}
        answer={ANSWER}
        selected={pick}
        onSelect={select}
        keys={['r', 'a', 'c', 'i']}
        hint="Press R, A, C or I to change it."
        defaultFoldedRows={['Stock']}
        groupBand
        rotateHeads
      />
    </div>
  )
}

const APPS = ['CRM', 'Meter register', 'Handelsregisterdatenaustauschschnittstelle', 'Crew app'].map(
  (id) => ({
    id,
    label: id,
    group: id === 'CRM' || id === 'Crew app' ? 'Customers' : undefined,
    under: id === 'CRM' ? 'bought' : undefined,
  }),
)
/**
 * Looked up by column alone, so the rows of the plain matrix repeat the same cells. The
 * application with the long name has no entry and gets `undefined`.
 */
const MARKED: Record<string, MatrixCell> = {
  CRM: { show: '3', meaning: 'three uses', attention: true },
  'Meter register': { show: '1', meaning: 'one use', dashed: true },
  'Crew app': { show: '0', meaning: 'too few', short: true },
}

/**
 * The cast is needed because `CSSProperties` does not list custom properties such as
 * `--cell-size`.
 */
const NARROW = {
  width: '34rem',
  padding: 'var(--s-5)',
  '--cell-size': '4rem',
  '--kit-matrix-head': '10rem',
} as CSSProperties

export function MatricesPlain() {
  return (
    <div style={NARROW}>
      <Matrix
        label="Functions and applications"
        rowHeading="Function"
        rows={ROWS.slice(0, 4)}
        columns={APPS}
        columnGroups={[{ id: 'Customers', label: 'Customers' }]}
        cellOf={(_, column) => MARKED[column]}
        absent={(row, column) => row === 'Meters' && column === 'Crew app'}
        litColumn="Meter register"
        wrapRows
      />
    </div>
  )
}

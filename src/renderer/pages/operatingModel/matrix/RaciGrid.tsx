/*
 * Lays out the matrix of responsibilities and roles and keeps the picker beside it in step with
 * the picked cell. The picked cell belongs to the parent: the matrix reports a choice through
 * `onPick`, and the picker appears once that choice comes back as `picked`. Letters are written
 * through the one `useLetters` object, whether by key in the matrix or by button in the picker.
 * Roles without a part go into a folded column group at the end, and an answer column sums up each
 * row.
 */
import { useMemo, useRef, useState } from 'react'
import { flushSync } from 'react-dom'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Matrix } from '#renderer/kit/matrix/Matrix.tsx'
import type { MatrixAnswer, MatrixPick } from '#renderer/kit/matrix/matrixRecords.ts'
import { accountableFor } from '#renderer/model/organisation/duties.ts'

import type { UnitFact } from '../facts/organisationFacts.ts'
import { useOperating } from '../operatingParts.ts'
import { HolderWords } from '../readers/HolderWords.tsx'
import { CellPicker } from './CellPicker.tsx'
import { gridCells } from './gridCells.ts'
import { gridRows } from './gridRows.tsx'
import { needOf } from './matrixRows.ts'
import { NoPartLine } from './NoPartLine.tsx'
import { needWords } from './raciCsv.ts'
import type { RaciGridModel } from './raciMatrix.ts'
import { useLetters } from './useLetters.ts'

/**
 * The folded columns, their group and the list of groups folded at first must all carry this same
 * id.
 */
const NO_PART = 'none'
const FOLDED_FIRST = [NO_PART]
/** From so many roles on their names stand upright. */
const ACROSS_UP_TO = 8
/** A longer grid scrolls inside itself. */
const TALL_FROM = 8

interface RaciGridProps {
  readonly grid: RaciGridModel
  readonly label: string
  /** The unit that is looked at. */
  readonly unit: UnitFact | undefined
  readonly picked: MatrixPick | undefined
  readonly onPick: (cell: MatrixPick | undefined) => void
  readonly onAddColumn: (role: string) => void
}

/** Responsibilities against roles, with a letter for each part. */
export function RaciGrid({ grid, label, unit, picked, onPick, onAddColumn }: RaciGridProps) {
  const { t } = useStrings()
  const { facts, model, picked: read, readOnly, select } = useOperating()
  const around = useRef<HTMLDivElement>(null)
  const picker = useRef<HTMLDivElement>(null)
  const letters = useLetters()
  // Follows the fold state of the matrix, only so that the line below can word itself to match. It
  // starts true because the group starts folded.
  const [isFolded, setFolded] = useState(true)
  const { columns, folded } = grid

  const rows = useMemo(() => gridRows(grid, t), [grid, t])
  // Built from all roles of the model, so the folded columns have their letters too when they are
  // opened.
  const cellOf = useMemo(() => gridCells(model.roles, t), [model.roles, t])
  const drawn = useMemo(
    () => [
      ...columns.map(({ id, name }) => ({
        id,
        label: name,
        under: unit && (
          <HolderWords holders={facts.holdersIn(unit.id, id)} vacant={facts.vacantIn(unit.id, id)} />
        ),
      })),
      ...folded.map(({ id, name }) => ({ id, label: name, group: NO_PART })),
    ],
    [columns, folded, facts, unit],
  )
  // Four roles without a part give the short label “+4”; with none there is no group at all.
  const groups = useMemo(
    () =>
      folded.length === 0
        ? []
        : [{ id: NO_PART, label: t('operating.noPartColumn'), short: `+${folded.length}` }],
    [folded, t],
  )
  const answer = useAnswerColumn(unit)
  // Searched among all roles, so a folded column can be edited as well. The row must be among
  // those shown: if either is not found, no picker is drawn.
  const role = model.roles.find(({ id }) => id === picked?.column)
  const row = grid.rows.find(({ responsibility }) => responsibility.id === picked?.row)

  /** Its field is there only once the cell is picked. */
  function writeSource(cell: MatrixPick) {
    // The picker has to be in the document for this cell before the next line looks for its field;
    // an ordinary state update would leave it absent or still on the previous cell.
    flushSync(() => onPick(cell))
    picker.current?.querySelector('input')?.focus()
  }
  return (
    <div ref={around} className="operating-raci" data-tall={rows.length > TALL_FROM || undefined}>
      <Matrix
        label={label}
        rowHeading={t('operating.responsibility')}
        rows={rows}
        columns={drawn}
        columnGroups={groups}
        defaultFoldedGroups={FOLDED_FIRST}
        onFoldGroup={(_, folds) => setFolded(folds)}
        cellOf={cellOf}
        answer={answer}
        wrapRows
        rotateHeads={columns.length + folded.length > ACROSS_UP_TO}
        litColumn={read?.kind === 'role' ? read.item.id : undefined}
        selected={picked}
        onSelect={onPick}
        onDeselect={() => onPick(undefined)}
        companion={picker}
        keys={readOnly ? undefined : letters.keys}
        onKey={(cell, key) =>
          key === 's' ? letters.hasDuty(cell) && writeSource(cell) : letters.press(cell, key)
        }
        hint={t('operating.raciHint')}
        onOpenRow={select}
        onOpenColumn={select}
        data-guide="operating.raci"
      />
      {!readOnly && role && row && (
        <CellPicker
          ref={picker}
          role={role}
          responsibility={row.responsibility.id}
          letters={letters}
          onDone={() => around.current?.querySelector<HTMLElement>('[aria-selected="true"]')?.focus()}
        />
      )}
      <NoPartLine roles={folded} folded={isFolded} onAdd={onAddColumn} />
    </div>
  )
}

/** Whether each row has its one accountable role, and for a unit who that is elsewhere. */
function useAnswerColumn(unit: UnitFact | undefined): MatrixAnswer {
  const { t } = useStrings()
  const { responsibilities, roles } = useOperating().model
  return useMemo(() => {
    const held = new Set(responsibilities.map(({ id }) => id))
    return {
      label: t(unit ? 'operating.aElsewhere' : 'operating.needs'),
      of(id) {
        // A row whose id is no responsibility gets no answer.
        if (!held.has(id)) return undefined
        const need = needOf(roles, id)
        // An unmet need takes precedence over naming the accountable role, with or without a unit.
        if (need !== undefined) {
          return (
            <span className="operating-vacant">
              <Mark kind="review" /> {needWords(need, t)}
            </span>
          )
        }
        // Named only when a unit is looked at and does not have that role itself: if the unit has
        // role X and Y is accountable, Y is shown; if X is accountable, the answer stays empty.
        const [accountable] = accountableFor(roles, id)
        return unit && accountable && !unit.roles.includes(accountable.id) ? accountable.name : undefined
      },
    }
  }, [responsibilities, roles, unit, t])
}

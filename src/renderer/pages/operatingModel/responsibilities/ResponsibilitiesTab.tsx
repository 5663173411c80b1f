/*
 * Puts the responsibilities page together: tree, bar, head and matrix, with a reader or the
 * arranging panel beside them. The look that was asked for is joined with the picked record, and
 * from it, the model, the view and the kept columns one shown matrix is worked out. The parts
 * around the grid all read that same matrix, so their titles, counts and rows agree. Cell, added
 * columns and arranging are state of this component and are gone once it unmounts.
 */
import { useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MatrixPick } from '#renderer/kit/matrix/matrixRecords.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'

import { lookAround, useLook } from '../look.ts'
import { RaciGrid } from '../matrix/RaciGrid.tsx'
import { useOperating } from '../operatingParts.ts'
import { BesideReader } from '../readerParts/BesideReader.tsx'
import { ArrangePanel } from './ArrangePanel.tsx'
import { GridBar } from './GridBar.tsx'
import { GridHead } from './GridHead.tsx'
import { PartsTree } from './PartsTree.tsx'
import { gridTitle, type ShownMatrix, shownMatrix } from './shownMatrix.ts'

/** Who answers for what, and who helps with it. */
export function ResponsibilitiesTab() {
  const { t } = useStrings()
  const { facts, matrixView: view, model, picked, select } = useOperating()
  const [asked] = useLook()
  // Memoised because look is a dependency of the matrix below; a new object on each render would
  // have it worked out every time.
  const look = useMemo(() => lookAround(asked, picked), [asked, picked])
  const [cell, pickCell] = useState<MatrixPick>()
  const [added, setAdded] = useState<readonly string[]>([])
  // May be set back during the render itself, just below. React then renders again at once, and as
  // arranging is false by then, the condition fails and the loop ends.
  const [arranging, arrange] = useState(false)
  // Whatever is read takes the place of the panel.
  if (arranging && picked) arrange(false)

  // A role stays while a cell of it is picked, also once that is empty.
  const column = cell?.column
  // The picked column is joined on without being stored in added. Picking a cell of another role
  // therefore lets the former column go, unless it was added or the matrix has it anyway.
  const shown = useMemo(() => {
    const kept = column === undefined ? added : [...added, column]
    return shownMatrix(model, { look, view, facts, kept })
  }, [model, look, view, facts, added, column])

  const nothing = useNothingShown(shown)
  return (
    <BesideReader
      part={shown.part}
      before={model.responsibilities.length > 0 && <PartsTree shown={shown} />}
      instead={(width) =>
        arranging && <ArrangePanel width={width} part={shown.part} onClose={() => arrange(false)} />
      }
    >
      <GridBar
        shown={shown}
        arranging={arranging}
        onArrange={(isOn) => {
          // The picked record has to go first. Were it still there on the next render, the check
          // above would close the panel as soon as it opened.
          if (picked) select(undefined)
          arrange(isOn)
        }}
      />
      {model.responsibilities.length > 0 && <GridHead shown={shown} />}
      {nothing === undefined ? (
        <RaciGrid
          grid={shown.grid}
          label={gridTitle(shown, t)}
          unit={shown.unit}
          picked={cell}
          onPick={pickCell}
          onAddColumn={(role) => setAdded([...added, role])}
        />
      ) : (
        <PageState state="empty" compact title={nothing} />
      )}
    </BesideReader>
  )
}

/** Why there is no matrix to show. */
function useNothingShown({ grid, unit }: ShownMatrix): string | undefined {
  const { t } = useStrings()
  const { matrixView: view, model } = useOperating()
  // The order of the tests decides which reason is given: missing roles come before missing
  // responsibilities, and both before an empty grid. A model with neither is told about the roles.
  if (model.roles.length === 0) return t('operating.noRolesForMatrix')
  if (model.responsibilities.length === 0) return t('operating.noResponsibilities')
  if (grid.rows.length > 0) return undefined
  const isFiltered = [view.roles, view.groups, view.marks].some((chosen) => chosen.length > 0)
  // The unit is named as the cause only when no filter is set. With a unit and one chosen role,
  // the filter gets the blame, since taking it off may bring rows back.
  return t(unit && !isFiltered ? 'operating.unitNoPart' : 'operating.filterEmpty')
}

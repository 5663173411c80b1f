import type { MatrixPick } from '#renderer/kit/matrix/matrixRecords.ts'
import type { Certainty } from '#renderer/model/kinds/certainty.ts'
import { dutyOf, raciSaid, type SaidOfDuty } from '#renderer/model/organisation/duties.ts'
import { useUnkept } from '#renderer/shell/notKept/useUnkept.ts'

import { cycleRaci, setRaci } from '../edits/raciEdits.ts'
import { useOperating } from '../operatingParts.ts'
import type { CellLetter } from './dutyWords.ts'

export type Letters = ReturnType<typeof useLetters>

const LETTER_KEYS: Readonly<Record<string, CellLetter>> = { r: 'R', a: 'A', c: 'C', i: 'I', '/': 'A/R' }
const CLEARS = ['-', 'delete', 'backspace']

/** Writes the letters of the matrix, and what is said beside them, as far as the open source keeps that. */
export function useLetters() {
  const { model, write } = useOperating()
  const unkept = {
    alsoResponsible: useUnkept('duty.alsoResponsible'),
    certainty: useUnkept('duty.certainty'),
    source: useUnkept('duty.source'),
  }
  const at = ({ row, column }: MatrixPick) => {
    const role = model.roles.find(({ id }) => id === column)
    const isRow = model.responsibilities.some(({ id }) => id === row)
    return role && isRow ? { role, duty: dutyOf(role, row) } : undefined
  }

  function set(cell: MatrixPick, letter: CellLetter | undefined) {
    const held = at(cell)
    if (!held || (held.duty && raciSaid(held.duty)) === letter) return
    const { raci, ...said } = writtenAs(letter)
    write(setRaci(held.role, cell.row, raci, said))
  }
  /** The letter stays as it is. */
  function say(cell: MatrixPick, said: SaidOfDuty) {
    const held = at(cell)
    if (held?.duty) write(setRaci(held.role, cell.row, held.duty.raci, said))
  }

  return {
    unkept,
    set,
    say,
    hasDuty: (cell: MatrixPick) => at(cell)?.duty !== undefined,
    keys: [
      'r',
      'a',
      'c',
      'i',
      ' ',
      ...CLEARS,
      ...(unkept.alsoResponsible ? [] : ['/']),
      ...(unkept.certainty ? [] : ['m']),
      ...(unkept.source ? [] : ['s']),
    ],
    press(cell: MatrixPick, key: string) {
      const held = at(cell)
      if (!held) return
      if (CLEARS.includes(key)) set(cell, undefined)
      else if (key === ' ') write(cycleRaci(held.role, cell.row))
      else if (key === 'm') say(cell, { certainty: nextMark(held.duty?.certainty) })
      else set(cell, LETTER_KEYS[key])
    },
  }
}

/** A plain A takes back that the role also does the work. */
function writtenAs(letter: CellLetter | undefined) {
  if (letter === 'A/R') return { raci: 'A', alsoResponsible: true } as const
  return letter === 'A' ? ({ raci: 'A', alsoResponsible: false } as const) : { raci: letter }
}

/** Not said, assumed, confirmed, and round again. */
function nextMark(certainty: Certainty | undefined): Certainty | null {
  if (certainty === undefined) return 'assumed'
  return certainty === 'assumed' ? 'confirmed' : null
}

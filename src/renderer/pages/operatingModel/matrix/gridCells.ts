import { createElement } from 'react'

import type { CellOf, MatrixCell } from '#renderer/kit/matrix/matrixRecords.ts'
import type { Duty, Role } from '#renderer/model/kinds/role.ts'
import { raciSaid } from '#renderer/model/organisation/duties.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { dutyWords } from './dutyWords.ts'

const TONES = { A: 'solid', R: 'soft', C: 'plain', I: 'plain' } as const

/** What stands in each cell, by the responsibility and the role. */
export function gridCells(roles: readonly Role[], t: Translate): CellOf {
  const cells = new Map(
    roles.map(({ id, duties }) => [
      id,
      new Map(duties.map((duty) => [duty.responsibility, cellFor(duty, t)])),
    ]),
  )
  return (row, column) => cells.get(column)?.get(row)
}

function cellFor(duty: Duty, t: Translate): MatrixCell {
  const letter = raciSaid(duty)
  return {
    // Three signs have to fit where otherwise one stands.
    show: letter === 'A/R' ? createElement('small', undefined, letter) : letter,
    meaning: dutyWords(duty, t),
    tone: TONES[duty.raci],
    dashed: duty.certainty === 'assumed',
  }
}

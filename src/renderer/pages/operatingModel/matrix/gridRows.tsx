import type { MatrixRow } from '#renderer/kit/matrix/matrixRecords.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { RaciGridModel } from './raciMatrix.ts'

/** The rows as the grid draws them, under a heading for each group where there are several. */
export function gridRows({ rows, headings }: RaciGridModel, t: Translate): MatrixRow[] {
  return rows.flatMap(({ responsibility: { id, name }, group }, at): MatrixRow[] => {
    const heading = `group:${group}`
    const row = {
      id,
      label: name,
      // By it the focus finds back to the row.
      mark: <span hidden data-item={id} />,
      ...(headings && { parent: heading }),
    }
    if (!headings || rows[at - 1]?.group === group) return [row]
    return [{ id: heading, label: group || t('operating.noGroup'), heading: true }, row]
  })
}

import './landscapeMatrix.css'
import { useMemo } from 'react'

import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Matrix } from '#renderer/kit/matrix/Matrix.tsx'
import { nodeKey } from '#renderer/model/technology/landscapeEdges.ts'
import { applicationList } from '#renderer/model/technology/landscapeLists.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { cardAt, cardRecords } from '../cards.ts'
import { useLandscape } from '../landscapeParts.ts'
import { COUNTS, matrixColumns, usesCell } from './matrixCells.ts'

/** Applications against the services and platforms that they use. */
export function LandscapeMatrix() {
  const { t } = useStrings()
  const { index } = useParts().tree
  const nameInList = useApplicationNames()
  const { choose, landscape, showing, writing } = useLandscape()
  const { selected, shown } = showing
  const { mayWrite, nameOf, setUse } = writing
  const { applications } = cardRecords(landscape)

  const rows = useMemo(() => {
    const listed = applicationList(shown).map((each) => ({ id: each.id, label: nameInList(each) }))
    const counts = { id: COUNTS, label: t('landscape.matrixCounts'), heading: true }
    return listed.length > 0 ? [...listed, counts] : listed
  }, [nameInList, shown, t])
  const columns = useMemo(() => matrixColumns(shown, landscape, index, t), [shown, landscape, index, t])
  const cellOf = useMemo(() => usesCell(applicationList(shown), t), [shown, t])
  const answers = [
    {
      label: t('landscape.runsOn'),
      of(id: string) {
        const names = (applications.get(id)?.hostedOn ?? []).map(nameOf).join(', ')
        return <span title={names}>{names}</span>
      },
    },
  ]

  const { kind, id } = cardAt(selected ?? '')
  const pickRow = (row: string) => row !== COUNTS && choose(nodeKey('application', row))
  return (
    <div className="landscape-matrix">
      <Matrix
        label={t('landscape.matrixLabel')}
        rowHeading={t('landscape.matrixApplication')}
        rows={rows}
        columns={columns}
        rotateHeads
        cellOf={cellOf}
        answers={answers}
        selected={kind === 'application' ? { row: id, column: '' } : undefined}
        litColumn={selected}
        onSelect={({ row }) => pickRow(row)}
        onOpenRow={pickRow}
        onOpenColumn={choose}
        keys={mayWrite ? [' '] : undefined}
        onKey={({ row, column }) => {
          const application = applications.get(row)
          const target = cardAt(column).id
          if (application) setUse(row, target, !application.saysUses.includes(target))
        }}
        hint={t('landscape.matrixHint')}
      />
      {!mayWrite && (
        <p className="landscape-matrix__hint" data-sheet-add="">
          {t('landscape.matrixReadHint')}
        </p>
      )}
      <KeyStrip
        all
        values={[
          { id: 'uses', label: t('landscape.matrixUses'), sample: '●' },
          { id: 'implied', label: t('landscape.matrixImplied'), sample: '○' },
        ]}
      />
    </div>
  )
}

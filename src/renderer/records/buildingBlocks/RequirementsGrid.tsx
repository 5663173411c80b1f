import { type ReactNode, useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MatrixPick } from '#renderer/kit/matrix/matrixRecords.ts'
import { nextLevel } from '#renderer/model/buildingBlocks/blockFields.ts'
import { NEED_WORD } from '#renderer/model/buildingBlocks/blockWords.ts'
import { needsOf } from '#renderer/model/evaluations/blockFit.ts'
import type { BlockCapability, BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'
import type { Element } from '#renderer/model/kinds/element.ts'

import type { BlockChange } from './blockWrites.ts'
import { BallLegend, LevelBall } from './LevelBall.tsx'
import { LEVEL_KEYS, levelFor, levelMenu } from './levelKeys.ts'
import { LevelMatrix } from './LevelMatrix.tsx'
import { needSet } from './needEdits.ts'
import { useSaidBefore } from './useSaidBefore.ts'
import { type Meanwhile, writtenMeanwhile } from './writtenMeanwhile.ts'

export interface RequirementsGridProps {
  readonly block: Pick<Element, 'capabilities' | 'contexts'>
  /** Absent where the person only reads. */
  readonly onChange?: ((change: BlockChange, meanwhile: Meanwhile<Element>) => void) | undefined
  readonly rowEnd?: ((capability: BlockCapability) => ReactNode) | undefined
  readonly onOpenCapability?: ((id: string) => void) | undefined
}

/** How much each use of a building block needs of its capabilities. */
export function RequirementsGrid({ block, onChange, rowEnd, onOpenCapability }: RequirementsGridProps) {
  const { t } = useStrings()
  const [selected, select] = useState<MatrixPick>()
  const saidBefore = useSaidBefore<{ readonly level: BlockLevel }>()
  const { capabilities, contexts } = block
  const rows = useMemo(
    () => (capabilities ?? []).map(({ id, text }) => ({ id, label: text })),
    [capabilities],
  )
  const columns = useMemo(() => (contexts ?? []).map(({ id, name }) => ({ id, label: name })), [contexts])
  const levelAt = useMemo(() => {
    const needs = new Map((contexts ?? []).map((each) => [each.id, new Map(Object.entries(each.needs))]))
    return ({ row, column }: MatrixPick): BlockLevel => needs.get(column)?.get(row) ?? 0
  }, [contexts])
  const cellOf = useMemo(
    () => (row: string, column: string) => {
      const level = levelAt({ row, column })
      return { show: <LevelBall level={level} />, meaning: t(NEED_WORD[level]) }
    },
    [levelAt, t],
  )

  function set(cell: MatrixPick, level: BlockLevel | undefined) {
    if (level === undefined) return
    const { row, column } = cell
    const said = { level }
    const versions = { saw: { level: levelAt(cell) }, said, before: saidBefore(cell, said) }
    onChange?.(needSet(column, row, level), (now) =>
      writtenMeanwhile(
        { ...versions, now: { level: needsOf(now, [column]).get(row) ?? 0 } },
        (there) => t(NEED_WORD[there.level]),
        t,
      ),
    )
  }
  const writing = onChange && {
    selected,
    onSelect: select,
    onDeselect: () => select(undefined),
    keys: LEVEL_KEYS,
    onKey: (cell: MatrixPick, key: string) => set(cell, levelFor(key, levelAt(cell))),
    hint: t('blocks.gridHint'),
    pressWrites: {
      step: (cell: MatrixPick, by: 1 | -1) => set(cell, nextLevel(levelAt(cell), by)),
      menu: (cell: MatrixPick) => levelMenu(NEED_WORD, levelAt(cell), (level) => set(cell, level), t),
    },
  }
  const said = [onChange && t('blocks.setBall'), onOpenCapability && t('blocks.nameOpens')].filter(Boolean)
  return (
    <>
      <LevelMatrix
        label={t('blocks.requirements')}
        rowHeading={t('blocks.capability')}
        rows={rows}
        columns={columns}
        cellOf={cellOf}
        answer={
          rowEnd && {
            label: t('blocks.must'),
            of(row) {
              const capability = capabilities?.find(({ id }) => id === row)
              return capability && rowEnd(capability)
            },
          }
        }
        onOpenRow={onOpenCapability}
        {...writing}
      />
      <div className="rec-levels-said">
        {said.length > 0 && <p data-sheet-add="">{said.join(' ')}</p>}
        <BallLegend words={NEED_WORD} label={t('blocks.needLegend')} />
      </div>
    </>
  )
}

import { useMemo, useState } from 'react'

import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import type { MatrixPick } from '#renderer/kit/matrix/matrixRecords.ts'
import { nextLevel } from '#renderer/model/buildingBlocks/blockFields.ts'
import { COVER_WORD, NEED_WORD, SORT_WORD } from '#renderer/model/buildingBlocks/blockWords.ts'
import { drivenBy } from '#renderer/model/evaluations/blockFit.ts'
import {
  cellOf as coverageAt,
  type ComparedOption,
  readComparison,
  withCell,
} from '#renderer/model/evaluations/readComparison.ts'
import type { BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { CoverageCell, Evaluation } from '#renderer/model/kinds/evaluation.ts'

import { coverCell, coverWords, fitCell } from './evaluationCells.tsx'
import type { EvaluationChange } from './evaluationWrites.ts'
import { BallLegend, LevelBall } from './LevelBall.tsx'
import { LEVEL_KEYS, levelFor, levelMenu } from './levelKeys.ts'
import { LevelMatrix } from './LevelMatrix.tsx'
import { NoteDialog } from './NoteDialog.tsx'
import { useSaidBefore } from './useSaidBefore.ts'
import { type Meanwhile, writtenMeanwhile } from './writtenMeanwhile.ts'

/** The row of the fits; no capability has an empty id. */
const FIT_ROW = ''
const NOTE_KEY = 'n'
const WRITING_KEYS = [...LEVEL_KEYS, NOTE_KEY]

export interface EvaluationGridProps {
  readonly block: Pick<Element, 'capabilities' | 'contexts' | 'sbbs'>
  readonly evaluation: Evaluation
  /** Answers whether the change stands; absent where the person only reads. */
  readonly onChange?:
    | ((change: EvaluationChange, meanwhile: Meanwhile<Evaluation>) => Promise<boolean>)
    | undefined
  readonly onOpenCapability?: ((id: string) => void) | undefined
  /** Without a key of its own. */
  readonly plain?: boolean
}

/** How well the weighed solutions cover what a scope needs of a building block, the best first. */
export function EvaluationGrid(grid: EvaluationGridProps) {
  const { block, evaluation, onChange, onOpenCapability, plain = false } = grid
  const { t } = useStrings()
  const [noting, note] = useState<MatrixPick>()
  const saidBefore = useSaidBefore<CoverageCell>()
  const { reading, shown, switches, isEmptied } = useShownCapabilities(grid)
  const { options, selected, select } = useSteadyOptions(reading.options)
  const { contexts } = evaluation

  const rows = useMemo(
    () => [
      ...shown.map(({ capability: { id, text, must }, need }) => {
        const marks = [
          must && t('blocks.must'),
          need === 0 && contexts.length > 0 && t('blocks.notNeededRow'),
        ]
        return { id, label: text, mark: <small>{marks.filter(Boolean).join(' · ')}</small> }
      }),
      { id: FIT_ROW, label: t('blocks.fitHere'), heading: true },
    ],
    [shown, contexts, t],
  )
  const columns = useMemo(
    () =>
      options.map((option) => ({
        id: option.sbb.id,
        label: option.sbb.name,
        under: <OptionHead option={option} />,
      })),
    [options],
  )
  const cellOf = useMemo(() => {
    const options = new Map(reading.options.map((option) => [option.sbb.id, option]))
    const compared = new Map(reading.capabilities.map((each) => [each.capability.id, each]))
    return (row: string, column: string) => {
      const option = options.get(column)
      if (row === FIT_ROW) return option && fitCell(option, t)
      const cell = compared.get(row)?.cells.get(column)
      return cell && coverCell(cell, compared.get(row)?.need ?? 0, t)
    }
  }, [reading, t])
  const needed = useMemo(() => {
    const needs = new Map(reading.capabilities.map(({ capability, need }) => [capability.id, need]))
    return {
      label: t('blocks.neededHere'),
      of(row: string) {
        const need = needs.get(row)
        if (need === undefined) return undefined
        const by = drivenBy(block, contexts, row).join(', ')
        const why = need > 0 ? t('blocks.neededBy', { contexts: by }) : t('blocks.notNeededHere')
        return (
          <span
            role="img"
            title={why}
            aria-label={`${t('blocks.neededHere')}: ${t(NEED_WORD[need])}. ${why}`}
          >
            <LevelBall level={need} quiet />
          </span>
        )
      },
    }
  }, [reading, block, contexts, t])

  const at = ({ row, column }: MatrixPick) => coverageAt(evaluation, column, row)
  /** Only what is said changes: somebody else may write the other half of the cell. */
  async function write({ row, column }: MatrixPick, said: Partial<CoverageCell>): Promise<boolean> {
    const versions = { saw: at({ row, column }), said, before: saidBefore({ row, column }, said) }
    const landed = await onChange?.(
      (now) => {
        const isThere = now.options.includes(column) && block.capabilities?.some(({ id }) => id === row)
        return isThere ? withCell(now, column, row, { ...coverageAt(now, column, row), ...said }) : now
      },
      (now) =>
        writtenMeanwhile(
          { ...versions, now: coverageAt(now, column, row) },
          (cell) => coverWords(cell, t),
          t,
        ),
    )
    return landed === true
  }
  const set = (cell: MatrixPick, level: BlockLevel | undefined) =>
    void (cell.row !== FIT_ROW && level !== undefined && write(cell, { level }))
  const writing = onChange && {
    selected,
    onSelect: (cell: MatrixPick) => select(cell.row === FIT_ROW ? undefined : cell),
    onDeselect: () => select(undefined),
    keys: WRITING_KEYS,
    onKey(cell: MatrixPick, key: string) {
      if (key !== NOTE_KEY) set(cell, levelFor(key, at(cell).level))
      else if (cell.row !== FIT_ROW) note(cell)
    },
    hint: t('blocks.gridHintNote'),
    pressWrites: {
      step: (cell: MatrixPick, by: 1 | -1) => set(cell, nextLevel(at(cell).level, by)),
      menu: (cell: MatrixPick) =>
        cell.row === FIT_ROW
          ? []
          : [
              ...levelMenu(COVER_WORD, at(cell).level, (level) => set(cell, level), t),
              { label: t('blocks.noteMenu'), onSelect: () => note(cell) },
            ],
    },
  }
  const said = [onChange && t('blocks.setBallNote'), onOpenCapability && t('blocks.nameOpens')].filter(
    Boolean,
  )

  return (
    <>
      {switches}
      {isEmptied && <p className="rec-levels-said">{t('blocks.noGaps')}</p>}
      <LevelMatrix
        label={t('blocks.evaluationGrid')}
        rowHeading={t('blocks.capability')}
        rows={rows}
        columns={columns}
        cellOf={cellOf}
        answer={needed}
        onOpenRow={onOpenCapability && ((row) => row !== FIT_ROW && onOpenCapability(row))}
        {...writing}
      />
      {(!plain || said.length > 0) && (
        <div className="rec-levels-said">
          {said.length > 0 && <p data-sheet-add="">{said.join(' ')}</p>}
          {!plain && <BallLegend />}
          {!plain && <p>{t('blocks.fitExplains')}</p>}
        </div>
      )}
      {noting && (
        <NoteDialog
          value={at(noting).how ?? ''}
          onClose={() => note(undefined)}
          onSave={(how) => write(noting, { how })}
        />
      )}
    </>
  )
}

/**
 * The options, the best first; but while a cell is selected they keep their places. A person who presses a ball again
 * and again would else rate the option that has moved under the pointer.
 */
function useSteadyOptions(ranked: readonly ComparedOption[]) {
  const [picked, pick] = useState<{ readonly cell: MatrixPick; readonly order: readonly string[] }>()
  const order = picked?.order
  const options = useMemo(() => {
    if (!order) return ranked
    const placeOf = ({ sbb }: ComparedOption) =>
      order.includes(sbb.id) ? order.indexOf(sbb.id) : order.length
    return ranked.toSorted((one, other) => placeOf(one) - placeOf(other))
  }, [ranked, order])
  return {
    options,
    selected: picked?.cell,
    select: (cell?: MatrixPick) => pick(cell && { cell, order: options.map(({ sbb }) => sbb.id) }),
  }
}

/** The capabilities that the two switches over the grid leave. */
function useShownCapabilities({ block, evaluation }: EvaluationGridProps) {
  const { t } = useStrings()
  const [gapsOnly, onlyGaps] = useState(false)
  const [withOthers, showOthers] = useState(false)
  const reading = useMemo(() => readComparison(block, evaluation), [block, evaluation])
  const choosesContexts = evaluation.contexts.length > 0
  const shown = useMemo(
    () =>
      reading.capabilities.filter(
        ({ need, covered }) => (!gapsOnly || !covered) && (need > 0 || withOthers || !choosesContexts),
      ),
    [reading, gapsOnly, withOthers, choosesContexts],
  )
  const others = choosesContexts ? reading.capabilities.filter(({ need }) => need === 0).length : 0
  return {
    reading,
    shown,
    isEmptied: gapsOnly && shown.length === 0 && reading.options.length > 0,
    switches: (
      <div className="rec-levels-bar">
        <Switch checked={gapsOnly} onChange={onlyGaps} label={t('blocks.gapsOnly')} />
        {others > 0 && (
          <Switch
            checked={withOthers}
            onChange={showOthers}
            label={t('blocks.showNotNeeded', { count: others })}
          />
        )}
      </div>
    ),
  }
}

function OptionHead({ option: { sbb, fit, rank, chosen } }: { readonly option: ComparedOption }) {
  const { t } = useStrings()
  return (
    <>
      {[sbb.supplier, t(SORT_WORD[sbb.sort])].filter(Boolean).join(', ')}
      <br />
      <span data-fails={fit.failsMust.length > 0 || undefined}>{t('blocks.rank', { rank })}</span>{' '}
      {chosen && (
        <>
          <Mark kind="agree" /> {t('blocks.chosen')}
        </>
      )}
    </>
  )
}

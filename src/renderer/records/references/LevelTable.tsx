import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BlockCapability, BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'

import { LevelBall } from './LevelBall.tsx'

interface LevelTableProps {
  label: string
  capabilities: readonly BlockCapability[]
  columns: readonly LevelColumn[]
}

export interface LevelColumn {
  readonly id: string
  readonly name: string
  levelOf(capability: string): BlockLevel
  /** Stands at the foot. */
  readonly sum?: string
}

const LEVEL_WORD = [
  'blocks.level0',
  'blocks.level1',
  'blocks.level2',
  'blocks.level3',
  'blocks.level4',
] as const

/** The capabilities of a building block, with a level in each column. */
export function LevelTable({ label, capabilities, columns }: LevelTableProps) {
  const { t } = useStrings()
  return (
    <div className="rec-levels">
      <table aria-label={label}>
        <thead>
          <tr>
            <th scope="col">{t('blocks.capability')}</th>
            {columns.map(({ id, name }) => (
              <th key={id} scope="col">
                {name}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {capabilities.map(({ id, text, must }) => (
            <tr key={id}>
              <th scope="row">
                {text} {must && <small>{t('blocks.must')}</small>}
              </th>
              {columns.map((column) => {
                const level = column.levelOf(id)
                return (
                  <td key={column.id}>
                    <LevelBall level={level} words={t(LEVEL_WORD[level])} />
                  </td>
                )
              })}
            </tr>
          ))}
        </tbody>
        {columns.some(({ sum }) => sum) && (
          <tfoot>
            <tr>
              <th scope="row">{t('blocks.fitHere')}</th>
              {columns.map(({ id, sum }) => (
                <td key={id}>{sum}</td>
              ))}
            </tr>
          </tfoot>
        )}
      </table>
    </div>
  )
}

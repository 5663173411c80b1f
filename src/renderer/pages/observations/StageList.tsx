import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List, type ListProps } from '#renderer/kit/list/List.tsx'
import type { ListGroup } from '#renderer/kit/list/listRows.ts'

import type { Stage } from './opening/stageLanding.ts'
import { observationColumns } from './stages/stageRows.tsx'
import { STAGE_WORD } from './stages/stageWords.ts'

interface StageListProps extends Pick<ListProps, 'bulkActions' | 'checked' | 'more' | 'onCheckedChange'> {
  readonly stage: Stage
  readonly groups: readonly ListGroup[]
  /** The further columns that the person wants to see of what was seen. */
  readonly columns: readonly string[]
  readonly selectedKey: string | undefined
  readonly onOpen: (key: string) => void
  readonly empty: ReactNode
}

/** One stage of the analysis as a list. */
export function StageList({ stage, groups, columns, selectedKey, onOpen, ...list }: StageListProps) {
  const { t } = useStrings()
  const shown = useMemo(
    () => (stage === 'register' ? observationColumns(t).filter(({ id }) => columns.includes(id)) : []),
    [stage, columns, t],
  )
  return (
    <List
      {...list}
      label={t(STAGE_WORD[stage])}
      groups={groups}
      wrap
      columns={shown}
      itemLabel={t('observation.colTitle')}
      selectedId={selectedKey}
      onOpen={onOpen}
      data-guide="observations.register"
      rowGuide="observations.row"
    />
  )
}

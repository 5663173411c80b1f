import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'

import { LevelTable } from './LevelTable.tsx'

/** How much each use of a building block needs of its capabilities. */
export function RequirementsGrid({ block }: { block: Element }) {
  const { t } = useStrings()
  const { capabilities = [], contexts = [] } = block
  const columns = contexts.map(({ id, name, needs }) => {
    const levels = new Map(Object.entries(needs))
    return { id, name, levelOf: (capability: string) => levels.get(capability) ?? 0 }
  })
  return <LevelTable label={t('blocks.requirements')} capabilities={capabilities} columns={columns} />
}

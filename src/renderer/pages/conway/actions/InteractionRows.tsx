import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { useConway } from '../conwayParts.ts'
import { modeWords } from '../interactionWords.ts'

/** What units say of how they work together. */
export function InteractionRows({ interactions }: { readonly interactions: readonly Relation[] }) {
  const { t } = useStrings()
  const { actions, nameOf } = useConway()
  return (
    <ul className="conway__rows">
      {interactions.map((row) => {
        const change = actions?.change(row)
        return (
          <li key={row.id}>
            {t('conway.pairName', { a: nameOf(row.sourceId), b: nameOf(row.targetId) })}:{' '}
            {modeWords([row], t)} {change && <PanelLink onPress={change}>{t('conway.change')}</PanelLink>}
          </li>
        )
      })}
    </ul>
  )
}

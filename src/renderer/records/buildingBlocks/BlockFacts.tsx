import './blockFacts.css'
import { type ReactNode, use } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import type { Element } from '#renderer/model/kinds/element.ts'

import { BlockFactsContext } from './blockFacts.ts'

/** Says that an element is a building block, or was chosen for one, and leads there. */
export function BlockFacts({ element }: { element: Pick<Element, 'id' | 'kind'> }) {
  const { t } = useStrings()
  const facts = use(BlockFactsContext)
  const chosen = facts?.chosenAs(element.id) ?? []
  const isBlock = element.kind === 'buildingBlock'
  if (!facts || (!isBlock && chosen.length === 0)) return null

  return (
    <div className="rec-block-facts">
      {isBlock && (
        <Fact
          words={t('blocks.factBlock')}
          link={t('blocks.factOpen')}
          onPress={() => facts.openBlock(element.id)}
        />
      )}
      {chosen.map(({ block, blockName, sbb, scope, scopeName }) => (
        <Fact
          key={`${scope} ${block} ${sbb}`}
          words={t('blocks.factChosen', { sbb, block: blockName, scope: scopeName })}
          link={t('blocks.factEvaluation')}
          onPress={() => facts.openBlock(block, scope)}
        />
      ))}
    </div>
  )
}

function Fact({ words, link, onPress }: { words: ReactNode; link: string; onPress: () => void }) {
  return (
    <p>
      {words} <PanelLink onPress={onPress}>{link}</PanelLink>
    </p>
  )
}

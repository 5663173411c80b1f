import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { NewBlockDialog } from '#renderer/records/buildingBlocks/NewBlockDialog.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

interface TopicBlocksProps {
  readonly topic: string
  readonly isWritable: boolean
}

/** The building blocks that a topic keeps itself. */
export function TopicBlocks({ topic, isWritable }: TopicBlocksProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { blocks } = useBlocks()
  const [making, make] = useState(false)
  const own = blocks.filter(({ scope }) => scope === topic)
  return (
    <Section
      title={t('topics.blocks')}
      aside={
        isWritable && (
          <Button size="small" variant="quiet" onClick={() => make(true)}>
            {t('topics.newBlock')}
          </Button>
        )
      }
    >
      {own.length === 0 && <p>{t('topics.blocksNone')}</p>}
      <ul>
        {own.map(({ block }) => (
          <li key={block.id}>
            <PanelLink onPress={() => moves.go(blockPlace(block.id))}>{block.name}</PanelLink>
          </li>
        ))}
      </ul>
      {making && <NewBlockDialog keptIn={topic} onClose={() => make(false)} />}
    </Section>
  )
}

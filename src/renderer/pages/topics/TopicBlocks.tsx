import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { useLanding } from '#renderer/records/buildingBlocks/useLanding.ts'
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
  const open = (id: string) => moves.go(blockPlace(id))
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
            <PanelLink onPress={() => open(block.id)}>{block.name}</PanelLink>
          </li>
        ))}
      </ul>
      {making && <NewBlockDialog topic={topic} onMade={open} onClose={() => make(false)} />}
    </Section>
  )
}

interface NewBlockDialogProps {
  readonly topic: string
  readonly onMade: (block: string) => void
  readonly onClose: () => void
}

function NewBlockDialog({ topic, onMade, onClose }: NewBlockDialogProps) {
  const { t } = useStrings()
  const { create } = useBlocks()
  const [name, setName] = useState('')
  const { error, land, working } = useLanding()
  const isBlank = name.trim() === ''

  async function save() {
    if (isBlank) return
    const made = create(topic, name)
    if (!(await land(made.then((id) => id !== undefined)))) return
    onClose()
    onMade((await made)!)
  }

  return (
    <WritingDialog
      title={t('topics.newBlockTitle')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={() => void save()}
      outcome={{
        label: t('topics.createBlock'),
        type: 'submit',
        working,
        reason: isBlank ? t('topics.nameNeeded') : undefined,
      }}
    >
      <TextField autoFocus label={t('topics.blockName')} value={name} onChange={setName} />
    </WritingDialog>
  )
}

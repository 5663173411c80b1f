import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { BlockCapability } from '#renderer/model/kinds/buildingBlock.ts'
import { RequirementsGrid } from '#renderer/records/buildingBlocks/RequirementsGrid.tsx'

import { useBlock } from '../blockContext.ts'
import { CapabilityDialog } from './CapabilityDialog.tsx'
import { ContextDialog } from './ContextDialog.tsx'
import { capabilityRemoved, contextRemoved, mustSet } from './requirementEdits.ts'

interface BlockRequirementsProps {
  readonly onOpenCapability: (id: string) => void
  readonly onEditCapability: (id: string) => void
  /** Told the name of a usage context. */
  readonly onChapter: (name: string) => void
}

/** What the block must provide, and how much each use needs of it. */
export function BlockRequirements({ onOpenCapability, onEditCapability, onChapter }: BlockRequirementsProps) {
  const { t } = useStrings()
  const { refusal, row, writeAhead } = useBlock()
  const [adding, add] = useState<'capability' | 'context'>()
  const { capabilities = [], contexts = [] } = row.block
  const isWritable = refusal === undefined
  const close = () => add(undefined)

  return (
    <>
      <p className="blocks-quiet">{t('blocks.requirementsIntro')}</p>
      {capabilities.length + contexts.length === 0 ? (
        <p>{t('blocks.requirementsEmpty')}</p>
      ) : (
        <RequirementsGrid
          block={row.block}
          onChange={isWritable ? writeAhead : undefined}
          onOpenCapability={onOpenCapability}
          rowEnd={(capability) => <RowEnd capability={capability} onEdit={onEditCapability} />}
        />
      )}
      {contexts.length > 0 && (
        <p className="blocks-contexts">
          <span>{t('blocks.usageContexts')}</span>
          {contexts.map(({ id, name }) => (
            <MenuButton
              key={id}
              variant="quiet"
              size="small"
              label={name}
              items={[
                { label: t('blocks.chapterOf', { name }), onSelect: () => onChapter(name.trim()) },
                ...(isWritable
                  ? [
                      {
                        label: t('blocks.remove'),
                        final: true,
                        onSelect: () => writeAhead(contextRemoved(id)),
                      },
                    ]
                  : []),
              ]}
            />
          ))}
        </p>
      )}
      {isWritable && (
        <div className="blocks-actions">
          <Button onClick={() => add('capability')}>{t('blocks.addCapability')}</Button>
          <Button onClick={() => add('context')}>{t('blocks.addContext')}</Button>
        </div>
      )}
      {adding === 'capability' && <CapabilityDialog onClose={close} />}
      {adding === 'context' && <ContextDialog onClose={close} />}
    </>
  )
}

interface RowEndProps {
  readonly capability: BlockCapability
  readonly onEdit: (id: string) => void
}

function RowEnd({ capability: { id, text: name, must }, onEdit }: RowEndProps) {
  const { t } = useStrings()
  const { refusal, writeAhead } = useBlock()
  if (refusal !== undefined) return must === true && t('blocks.must')
  return (
    <>
      <input
        type="checkbox"
        className="kit-tick"
        aria-label={t('blocks.mustOf', { name })}
        checked={must === true}
        onChange={({ target }) => writeAhead(mustSet(id, target.checked))}
      />
      <MoreMenu
        size="small"
        label={t('blocks.moreOf', { name })}
        items={[
          { label: t('blocks.editCapability'), onSelect: () => onEdit(id) },
          { label: t('blocks.remove'), final: true, onSelect: () => writeAhead(capabilityRemoved(id)) },
        ]}
      />
    </>
  )
}

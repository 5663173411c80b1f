import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { withChapters } from '#renderer/model/buildingBlocks/blockFields.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

import { useBlock } from '../blockContext.ts'

/** Adds a use that the block serves, with its chapter in the document. */
export function ContextDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { makeId } = useBlocks()
  const { refusal, write } = useBlock()
  const [name, setName] = useState('')
  const [description, describe] = useState('')
  const { error, land, working } = useLanding()
  const reason = refusal ?? (name.trim() === '' ? t('blocks.nameNeeded') : undefined)

  function add() {
    if (reason !== undefined) return
    const said = description.trim()
    const context = { id: makeId('cx'), name: name.trim(), ...(said && { description: said }), needs: {} }
    land(
      () =>
        write((block) => ({
          contexts: [...(block.contexts ?? []), context],
          description: withChapters(block.description ?? '', [context]),
        })),
      onClose,
    )
  }

  return (
    <WritingDialog
      size="m"
      title={t('blocks.addContextTitle')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={add}
      outcome={{ label: t('blocks.add'), type: 'submit', working, reason }}
    >
      <p>{t('blocks.contextIntro')}</p>
      <TextField
        autoFocus
        label={t('blocks.contextName')}
        hint={t('blocks.contextNameHelp')}
        value={name}
        onChange={setName}
      />
      <TextField
        rows={2}
        label={t('blocks.description')}
        hint={t('blocks.contextDescriptionHelp')}
        value={description}
        onChange={describe}
      />
    </WritingDialog>
  )
}

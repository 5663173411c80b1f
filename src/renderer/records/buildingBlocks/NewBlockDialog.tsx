import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { blockPlace } from './blockPlace.ts'
import { useBlocks } from './blocksContext.ts'
import { scopeOptions } from './scopeOptions.ts'

interface NewBlockDialogProps {
  /** The scope that is to keep it; the person chooses where that is open. */
  readonly keptIn?: string
  readonly onClose: () => void
}

/** Makes a building block and opens it. */
export function NewBlockDialog({ keptIn, onClose }: NewBlockDialogProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope: home } = usePlace()
  const access = useBlocks()
  const choices = access.placeChoices().filter(({ path }) => access.mayWrite(path))
  const [name, setName] = useState('')
  const [chosen, choose] = useState(choices.some(({ path }) => path === home) ? home : choices[0]?.path)
  const { error, land, working } = useLanding()
  const scope = keptIn ?? chosen
  const isBlank = name.trim() === ''

  function create() {
    if (isBlank || scope === undefined) return
    land(
      () => access.create(scope, name),
      (id) => {
        onClose()
        if (id !== undefined) moves.go({ ...blockPlace(id), scope: home })
      },
    )
  }

  return (
    <WritingDialog
      size="m"
      title={t('blocks.new')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={create}
      outcome={{
        label: t('blocks.create'),
        type: 'submit',
        working,
        reason: isBlank ? t('blocks.nameNeeded') : undefined,
      }}
    >
      <TextField autoFocus label={t('blocks.name')} value={name} onChange={setName} />
      {keptIn === undefined && (
        <SelectField
          label={t('blocks.colKeptIn')}
          hint={t('blocks.keptInHelp')}
          value={chosen ?? ''}
          options={scopeOptions(choices, t)}
          onChange={choose}
        />
      )}
    </WritingDialog>
  )
}

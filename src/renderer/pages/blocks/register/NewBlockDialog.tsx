import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { useLanding } from '#renderer/records/buildingBlocks/useLanding.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { scopeOptions } from '../scopeOptions.ts'

export function NewBlockDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope: home } = usePlace()
  const access = useBlocks()
  const choices = access.placeChoices().filter(({ path }) => access.mayWrite(path))
  const [name, setName] = useState('')
  const [scope, choose] = useState(choices.some(({ path }) => path === home) ? home : choices[0]?.path)
  const { error, land, working } = useLanding()
  const isBlank = name.trim() === ''

  async function create() {
    if (isBlank || scope === undefined) return
    const made = access.create(scope, name)
    if (!(await land(made.then((id) => id !== undefined)))) return
    onClose()
    moves.go({ ...blockPlace((await made)!), scope: home })
  }

  return (
    <WritingDialog
      size="m"
      title={t('blocks.new')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={() => void create()}
      outcome={{
        label: t('blocks.create'),
        type: 'submit',
        working,
        reason: isBlank ? t('blocks.nameNeeded') : undefined,
      }}
    >
      <TextField autoFocus label={t('blocks.name')} value={name} onChange={setName} />
      <SelectField
        label={t('blocks.colKeptIn')}
        hint={t('blocks.keptInHelp')}
        value={scope ?? ''}
        options={scopeOptions(choices, t)}
        onChange={choose}
      />
    </WritingDialog>
  )
}

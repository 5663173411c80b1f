import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SORT_WORD } from '#renderer/model/buildingBlocks/blockWords.ts'
import type { SolutionBuildingBlock } from '#renderer/model/kinds/buildingBlock.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { SOLUTION_SORTS } from '#shared/vocabulary.ts'

import { useBlock } from '../blockContext.ts'
import { ElementsField } from './ElementsField.tsx'

/** Adds what could be the block. */
export function SolutionDialog({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { makeId } = useBlocks()
  const { refusal, write } = useBlock()
  const [name, setName] = useState('')
  const [supplier, supply] = useState('')
  const [sort, choose] = useState<SolutionBuildingBlock['sort']>('product')
  const [elements, link] = useState<readonly string[]>([])
  const { error, land, working } = useLanding()
  const reason = refusal ?? (name.trim() === '' ? t('blocks.nameNeeded') : undefined)

  function add() {
    if (reason !== undefined) return
    const solution: SolutionBuildingBlock = {
      id: makeId('sb'),
      name: name.trim(),
      ...(supplier.trim() && { supplier: supplier.trim() }),
      sort,
      status: 'candidate',
      ...(elements.length > 0 && { elements }),
    }
    land(() => write(({ sbbs = [] }) => ({ sbbs: [...sbbs, solution] })), onClose)
  }

  return (
    <WritingDialog
      size="m"
      title={t('blocks.addSbbTitle')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={add}
      outcome={{ label: t('blocks.add'), type: 'submit', working, reason }}
    >
      <TextField autoFocus label={t('blocks.name')} value={name} onChange={setName} />
      <TextField label={t('blocks.supplier')} value={supplier} onChange={supply} />
      <SelectField
        label={t('blocks.sort')}
        value={sort}
        options={SOLUTION_SORTS.map((value) => ({ value, label: t(SORT_WORD[value]) }))}
        onChange={(next) => choose(SOLUTION_SORTS.find((each) => each === next) ?? sort)}
      />
      <ElementsField value={elements} onChange={link} />
    </WritingDialog>
  )
}

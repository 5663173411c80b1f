import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SolutionBuildingBlock } from '#renderer/model/kinds/buildingBlock.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

import { useBlock } from '../blockContext.ts'
import { ElementsField } from './ElementsField.tsx'
import { solutionChanged } from './solutionEdits.ts'

interface ElementsDialogProps {
  readonly solution: SolutionBuildingBlock
  readonly onClose: () => void
}

export function ElementsDialog({ solution, onClose }: ElementsDialogProps) {
  const { t } = useStrings()
  const { refusal, write } = useBlock()
  const [elements, link] = useState(solution.elements ?? [])
  const { error, land, working } = useLanding()

  function save() {
    const change = solutionChanged(solution.id, ({ elements: _before, ...held }) => ({
      ...held,
      ...(elements.length > 0 && { elements }),
    }))
    land(() => write(change), onClose)
  }

  return (
    <WritingDialog
      size="m"
      title={t('blocks.elementsOf', { name: solution.name })}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={() => refusal === undefined && save()}
      outcome={{ label: t('blocks.save'), type: 'submit', working, reason: refusal }}
    >
      <ElementsField autoFocus value={elements} onChange={link} />
    </WritingDialog>
  )
}

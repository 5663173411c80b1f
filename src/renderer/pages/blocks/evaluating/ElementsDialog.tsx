import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SolutionBuildingBlock } from '#renderer/model/kinds/buildingBlock.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { given } from '#shared/given.ts'

import { useBlock } from '../blockContext.ts'
import { ElementsField } from './ElementsField.tsx'
import { solutionChanged } from './solutionEdits.ts'

const linkedIn = ({ elements = [] }: SolutionBuildingBlock) => ({ elements })
const ENTRIES = { elements: (id: string) => id }

interface ElementsDialogProps {
  readonly solution: SolutionBuildingBlock
  readonly onClose: () => void
}

export function ElementsDialog({ solution, onClose }: ElementsDialogProps) {
  const { t } = useStrings()
  const { refusal, write } = useBlock()
  const { draft, write: link, over } = useMergedDraft(linkedIn(solution), ENTRIES)
  const { error, land, working } = useLanding()

  function save() {
    const change = solutionChanged(solution.id, (held) => {
      const { elements = [] } = over(linkedIn(held)) ?? {}
      return given({ ...held, elements: elements.length > 0 ? elements : undefined })
    })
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
      <ElementsField autoFocus value={draft.elements} onChange={(elements) => link({ elements })} />
    </WritingDialog>
  )
}

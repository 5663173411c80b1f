import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ranking } from '#renderer/model/evaluations/blockFit.ts'
import { fitWord } from '#renderer/model/evaluations/fitWord.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useBlock } from '../blockContext.ts'

interface ProposeDialogProps {
  readonly scope: string
  readonly evaluation: Evaluation
  readonly onClose: () => void
}

/** Drafts the decision that a comparison leads to. */
export function ProposeDialog({ scope, evaluation, onClose }: ProposeDialogProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const access = useBlocks()
  const ranked = ranking(useBlock().row.block, evaluation)
  const [option, choose] = useState(
    (ranked.find(({ fit }) => fit.failsMust.length === 0) ?? ranked[0])?.sbb.id,
  )
  const [decision, decide] = useState<string>()
  const { land, working } = useLanding()

  function propose() {
    if (option === undefined) return
    land(
      () => access.propose(scope, evaluation.id, option),
      // Another try of the refused write has made the decision, and does not say which one it is.
      (made) => (made === undefined ? onClose() : decide(made)),
    )
  }

  return (
    <Dialog
      open
      size="m"
      title={t('blocks.proposeTitle')}
      working={working}
      onClose={onClose}
      actions={{
        cancel: { label: t(decision === undefined ? 'common.cancel' : 'common.close'), onClick: onClose },
        outcome:
          decision === undefined
            ? {
                label: t('blocks.proposeSubmit'),
                working,
                disabled: option === undefined,
                onClick: propose,
              }
            : {
                label: t('blocks.openDecision'),
                onClick: () => moves.go({ scope, page: 'decisions', id: decision }),
              },
      }}
    >
      {decision === undefined ? (
        <>
          <p>{t('blocks.proposeIntro', { scope: access.nameOfScope(scope) })}</p>
          <DialogChoices
            label={t('blocks.chooseSbb')}
            value={option ?? ''}
            options={ranked.map(({ sbb, fit }) => ({
              value: sbb.id,
              label: `${sbb.name}: ${fitWord(fit, t)}`,
            }))}
            onChange={choose}
          />
        </>
      ) : (
        <p role="status">{t('blocks.proposed')}</p>
      )}
    </Dialog>
  )
}

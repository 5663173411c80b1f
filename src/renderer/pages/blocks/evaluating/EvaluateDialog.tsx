import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { scopeOptions } from '#renderer/records/buildingBlocks/scopeOptions.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

import { useBlock } from '../blockContext.ts'
import { Choices } from './Choices.tsx'

interface EvaluateDialogProps {
  /** Told the scope that now compares, and nothing when the person leaves it. */
  readonly onDone: (scope?: string) => void
}

/** No scope is copied from. The path of the organisation is empty, so that cannot say it. */
const NOTHING = '-'
const copyOf = (scope: string) => `from:${scope}`

/** Begins to compare the options of the block for a scope. */
export function EvaluateDialog({ onDone }: EvaluateDialogProps) {
  const { t } = useStrings()
  const access = useBlocks()
  const { block } = useBlock().row
  const choices = access.evaluateChoices(block.id).filter(({ path }) => access.mayWrite(path))
  const [scope, choose] = useState(choices[0]?.path)
  const [contexts, apply] = useState<readonly string[]>([])
  const [copied, copy] = useState(NOTHING)
  const { error, land, working } = useLanding()
  const comparing = access.evaluationsOf(block.id).map((each) => each.scope)

  function start() {
    if (scope === undefined) return
    const from = comparing.find((each) => copyOf(each) === copied)
    land(
      () => access.evaluate(block.id, scope, contexts, from),
      () => onDone(scope),
    )
  }

  return (
    <WritingDialog
      size="m"
      title={t('blocks.evaluateFor')}
      error={error}
      working={working}
      onClose={() => onDone()}
      onSubmit={start}
      outcome={{
        label: t('blocks.evaluateStart'),
        type: 'submit',
        working,
        disabled: scope === undefined,
      }}
    >
      <p>{t('blocks.evaluateIntro')}</p>
      <SelectField
        label={t('blocks.colScope')}
        value={scope ?? ''}
        options={scopeOptions(choices, t)}
        onChange={choose}
      />
      {(block.contexts ?? []).length > 0 && (
        <Choices
          legend={t('blocks.contextsHere')}
          items={block.contexts ?? []}
          ticked={contexts}
          onToggle={(id, isOn) => apply(onOff(contexts, id, isOn))}
        />
      )}
      {comparing.length > 0 && (
        <SelectField
          label={t('blocks.copyFrom')}
          hint={t('blocks.copyFromHelp')}
          value={copied}
          options={[
            { value: NOTHING, label: t('blocks.copyNothing') },
            ...comparing.map((each) => ({
              value: copyOf(each),
              label: t('blocks.copyRatingsFrom', { scope: access.nameOfScope(each) }),
            })),
          ]}
          onChange={copy}
        />
      )}
    </WritingDialog>
  )
}

import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { BackIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { readComparison } from '#renderer/model/evaluations/readComparison.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { EvaluationGrid } from '#renderer/records/buildingBlocks/EvaluationGrid.tsx'
import type { EvaluationChange } from '#renderer/records/buildingBlocks/evaluationWrites.ts'
import { useAhead } from '#renderer/records/buildingBlocks/useAhead.ts'
import type { Meanwhile } from '#renderer/records/buildingBlocks/writtenMeanwhile.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useBlock } from '../blockContext.ts'
import { Choices } from './Choices.tsx'
import { contextApplied, optionWeighed } from './evaluationEdits.ts'
import { ProposeDialog } from './ProposeDialog.tsx'
import { useTakeTable } from './useTakeTable.ts'

interface EvaluationViewProps {
  readonly scope: string
  readonly onBack: () => void
  /** Told the name of a usage context. */
  readonly onChapter: (name: string) => void
  readonly onOpenCapability: (id: string) => void
  readonly onRequirements: () => void
}

/** How one scope compares the options of the block. */
export function EvaluationView(view: EvaluationViewProps) {
  const { evaluationsOf } = useBlocks()
  const { block } = useBlock().row
  const held = evaluationsOf(block.id).find(({ scope }) => scope === view.scope)
  return held && <OpenComparison {...view} stored={held.evaluation} />
}

function OpenComparison({
  scope,
  stored,
  onBack,
  onChapter,
  onOpenCapability,
  onRequirements,
}: EvaluationViewProps & { readonly stored: Evaluation }) {
  const { t } = useStrings()
  const { moves } = useParts()
  const access = useBlocks()
  const { block } = useBlock().row
  const [evaluation, showAhead] = useAhead(stored)
  const isWritable = access.mayWrite(scope)
  const { chosen: choice, contexts, decidedBy, id, options } = evaluation
  const { capabilities = [], contexts: uses = [], sbbs = [] } = block
  const chosen = sbbs.find((solution) => solution.id === choice)
  const reading = readComparison(block, evaluation)
  const hasRequirements = capabilities.length > 0 && uses.length > 0
  const isNeeded = reading.capabilities.some(({ need }) => need > 0)
  const isUnset = !hasRequirements || (contexts.length > 0 && !isNeeded)

  function change(next: EvaluationChange, meanwhile?: Meanwhile<Evaluation>): Promise<boolean> {
    const landing = access.updateEvaluation(scope, id, next, meanwhile)
    showAhead(next, landing)
    return landing
  }

  return (
    <>
      <ComparisonHead scope={scope} evaluation={evaluation} reading={reading} onBack={onBack} />
      {chosen && (
        <Band
          tone="info"
          title={t('blocks.chosenHere', { name: chosen.name })}
          action={
            decidedBy !== undefined && (
              <Button
                variant="quiet"
                size="small"
                onClick={() => moves.go({ scope, page: 'decisions', id: decidedBy })}
              >
                {t('blocks.openDecision')}
              </Button>
            )
          }
        />
      )}
      <div className="blocks-picks">
        <Choices
          legend={t('blocks.contextsHere')}
          items={uses}
          ticked={contexts}
          readOnly={!isWritable}
          onToggle={(context, isOn) => void change(contextApplied(context, isOn))}
          beside={({ id: context, name }) =>
            contexts.includes(context) && (
              <button
                type="button"
                className="kit-link"
                data-quiet
                aria-label={t('blocks.chapterOf', { name })}
                onClick={() => onChapter(name.trim())}
              >
                {t('blocks.readChapter')}
              </button>
            )
          }
        />
        <Choices
          legend={t('blocks.optionsHere')}
          items={sbbs.filter((solution) => solution.status !== 'retired' || options.includes(solution.id))}
          ticked={options}
          readOnly={!isWritable}
          onToggle={(option, isOn) => void change(optionWeighed(option, isOn))}
        />
      </div>
      {isUnset && (
        <PageState
          state="empty"
          title={t('blocks.needsUnset')}
          body={t('blocks.needsUnsetBody')}
          action={{ label: t('blocks.requirements'), onPress: onRequirements }}
        />
      )}
      {!isUnset && contexts.length === 0 && <Band tone="info" title={t('blocks.pickContextFirst')} />}
      {capabilities.length > 0 && (
        <EvaluationGrid
          block={block}
          evaluation={evaluation}
          onChange={isWritable ? change : undefined}
          onOpenCapability={onOpenCapability}
        />
      )}
    </>
  )
}

interface ComparisonHeadProps extends Pick<EvaluationViewProps, 'onBack' | 'scope'> {
  readonly evaluation: Evaluation
  readonly reading: ReturnType<typeof readComparison>
}

/** Names the comparison, with what can be done with it as a whole. */
function ComparisonHead({ scope, evaluation, reading, onBack }: ComparisonHeadProps) {
  const { t } = useStrings()
  const access = useBlocks()
  const { block } = useBlock().row
  const table = useTakeTable()
  const [asked, ask] = useState<'propose' | 'remove'>()
  const isWritable = access.mayWrite(scope)
  const scopeName = access.nameOfScope(scope)
  const { contexts, id, options } = evaluation
  const close = () => ask(undefined)

  async function remove() {
    close()
    if (await access.removeEvaluation(scope, id)) onBack()
  }

  return (
    <>
      <header className="blocks-compared">
        <Button variant="quiet" size="small" icon={<BackIcon size={14} />} onClick={onBack}>
          {t('blocks.backToWhereUsed')}
        </Button>
        <h2>{t('blocks.evaluationTitle', { scope: scopeName })}</h2>
        {isWritable && (
          <Button
            variant="primary"
            reason={options.length === 0 || contexts.length === 0 ? t('blocks.proposeNeeds') : undefined}
            onClick={() => ask('propose')}
          >
            {t('blocks.propose')}
          </Button>
        )}
        <MoreMenu
          items={[
            { label: t('blocks.copyTable'), onSelect: () => void table.copy(reading) },
            {
              label: t('blocks.saveCsv'),
              onSelect: () => void table.save(reading, block.name, scopeName),
            },
            ...(isWritable
              ? [{ label: t('blocks.removeEvaluation'), final: true, onSelect: () => ask('remove') }]
              : []),
          ]}
        />
      </header>
      {asked === 'propose' && <ProposeDialog scope={scope} evaluation={evaluation} onClose={close} />}
      <ConfirmDialog
        open={asked === 'remove'}
        title={t('blocks.removeEvaluationTitle', { scope: scopeName })}
        body={t('blocks.removeEvaluationBody')}
        cancelLabel={t('common.cancel')}
        confirmLabel={t('common.delete')}
        onCancel={close}
        onConfirm={() => void remove()}
      />
    </>
  )
}

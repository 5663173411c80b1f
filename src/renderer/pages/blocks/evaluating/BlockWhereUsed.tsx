import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { DASH } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'

import { useBlock } from '../blockContext.ts'
import { EvaluateDialog } from './EvaluateDialog.tsx'
import { OptionFits } from './OptionFits.tsx'

/** The path of the organisation is empty, and no row's id may be. */
const rowOf = (scope: string) => `at:${scope}`

/** Which scopes compare the options, and what they chose. */
export function BlockWhereUsed({ onCompare }: { readonly onCompare: (scope: string) => void }) {
  const { t } = useStrings()
  const { evaluateChoices, evaluationsOf, mayWrite, nameOfScope } = useBlocks()
  const { block } = useBlock().row
  const [starting, start] = useState(false)
  const { contexts = [], sbbs = [] } = block
  const evaluations = evaluationsOf(block.id)
  const rows = evaluations.map(({ scope, evaluation }) => ({
    id: rowOf(scope),
    text: nameOfScope(scope),
    cells: {
      contexts:
        contexts
          .filter(({ id }) => evaluation.contexts.includes(id))
          .map(({ name }) => name)
          .join(', ') || DASH,
      options: <OptionFits block={block} evaluation={evaluation} />,
      chosen: sbbs.find(({ id }) => id === evaluation.chosen)?.name ?? t('blocks.notChosen'),
    },
  }))
  return (
    <>
      <p className="blocks-quiet">{t('blocks.whereUsedIntro')}</p>
      {rows.length === 0 ? (
        <p>{t('blocks.noEvaluations')}</p>
      ) : (
        <List
          wrap
          label={t('blocks.whereUsed')}
          itemLabel={t('blocks.colScope')}
          groups={[{ id: '', label: '', rows }]}
          columns={[
            { id: 'contexts', label: t('blocks.colContexts') },
            { id: 'options', label: t('blocks.colOptions') },
            { id: 'chosen', label: t('blocks.colChosen') },
          ]}
          onOpen={(row) => {
            const opened = evaluations.find(({ scope }) => rowOf(scope) === row)
            if (opened) onCompare(opened.scope)
          }}
        />
      )}
      {evaluateChoices(block.id).some(({ path }) => mayWrite(path)) && (
        <div className="blocks-actions">
          <Button variant="primary" onClick={() => start(true)}>
            {t('blocks.evaluateFor')}
          </Button>
        </div>
      )}
      {starting && (
        <EvaluateDialog
          onDone={(scope) => {
            start(false)
            if (scope !== undefined) onCompare(scope)
          }}
        />
      )}
    </>
  )
}

import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { DASH } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { SOLUTION_STATUS_WORD, SORT_WORD } from '#renderer/model/buildingBlocks/blockWords.ts'
import type { SolutionBuildingBlock } from '#renderer/model/kinds/buildingBlock.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { writtenMeanwhile } from '#renderer/records/buildingBlocks/writtenMeanwhile.ts'
import { SOLUTION_STATUSES } from '#shared/vocabulary.ts'

import { useBlock } from '../blockContext.ts'
import { ElementsDialog } from './ElementsDialog.tsx'
import { SolutionDialog } from './SolutionDialog.tsx'
import { solutionChanged } from './solutionEdits.ts'

const NARROW = 'minmax(min-content, 0.4fr)'
const FITTED = 'max-content'

/** What could be the block, and where each is weighed and chosen. */
export function BlockSolutions() {
  const { t } = useStrings()
  const { refusal, row } = useBlock()
  const { elementName, evaluationsOf, nameOfScope } = useBlocks()
  const [adding, add] = useState(false)
  const [linking, link] = useState<string>()
  const { id, sbbs = [] } = row.block
  const isWritable = refusal === undefined

  const evaluations = evaluationsOf(id)
  const scopesWhere = (holds: (evaluation: Evaluation) => boolean) =>
    evaluations
      .filter(({ evaluation }) => holds(evaluation))
      .map(({ scope }) => nameOfScope(scope))
      .join(', ') || DASH
  const rows = sbbs.map((solution) => {
    const elements = solution.elements?.map(elementName).join(', ')
    const linkWord = elements || t('blocks.linkElement')
    return {
      id: solution.id,
      text: solution.name,
      cells: {
        supplier: solution.supplier ?? DASH,
        sort: t(SORT_WORD[solution.sort]),
        status: isWritable ? <StatusMenu solution={solution} /> : t(SOLUTION_STATUS_WORD[solution.status]),
        weighed: scopesWhere(({ options }) => options.includes(solution.id)),
        chosen: scopesWhere(({ chosen }) => chosen === solution.id),
        elements: isWritable ? (
          <Button
            variant="quiet"
            size="small"
            aria-label={`${linkWord}, ${t('blocks.elementsOf', { name: solution.name })}`}
            onClick={() => link(solution.id)}
          >
            {linkWord}
          </Button>
        ) : (
          elements || DASH
        ),
      },
    }
  })
  const linked = sbbs.find((solution) => solution.id === linking)

  return (
    <>
      <p className="blocks-quiet">{t('blocks.solutionsIntro')}</p>
      {sbbs.length === 0 ? (
        <p>{t('blocks.solutionsEmpty')}</p>
      ) : (
        <List
          wrap
          label={t('blocks.solutions')}
          itemLabel={t('blocks.name')}
          groups={[{ id: '', label: '', rows }]}
          columns={[
            { id: 'supplier', label: t('blocks.supplier'), width: NARROW },
            { id: 'sort', label: t('blocks.sort'), width: FITTED },
            { id: 'status', label: t('blocks.status'), width: FITTED },
            { id: 'weighed', label: t('blocks.weighedIn'), width: NARROW },
            { id: 'chosen', label: t('blocks.chosenIn'), width: NARROW },
            { id: 'elements', label: t('blocks.isElement'), width: NARROW },
          ]}
        />
      )}
      {isWritable && (
        <div className="blocks-actions">
          <Button onClick={() => add(true)}>{t('blocks.addSbb')}</Button>
        </div>
      )}
      {adding && <SolutionDialog onClose={() => add(false)} />}
      {linked && <ElementsDialog key={linked.id} solution={linked} onClose={() => link(undefined)} />}
    </>
  )
}

function StatusMenu({ solution }: { readonly solution: SolutionBuildingBlock }) {
  const { t } = useStrings()
  const { writeAhead } = useBlock()
  const { id, name, status } = solution
  const word = t(SOLUTION_STATUS_WORD[status])
  return (
    <MenuButton
      variant="quiet"
      size="small"
      aria-label={`${word}, ${t('blocks.statusOf', { name })}`}
      label={word}
      items={SOLUTION_STATUSES.map((next) => ({
        label: t(SOLUTION_STATUS_WORD[next]),
        radio: true,
        checked: next === status,
        onSelect: () =>
          writeAhead(
            solutionChanged(id, (held) => ({ ...held, status: next })),
            ({ sbbs }) => {
              const now = sbbs?.find((each) => each.id === id)
              const wordOf = (there: SolutionBuildingBlock) => t(SOLUTION_STATUS_WORD[there.status])
              return now && writtenMeanwhile({ saw: solution, said: { status: next }, now }, wordOf, t)
            },
          ),
      }))}
    />
  )
}

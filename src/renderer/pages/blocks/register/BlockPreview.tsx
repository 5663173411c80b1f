import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DASH } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import type { BlockRow } from '#renderer/records/buildingBlocks/blocksAccess.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { BlockComparisons } from '../comparisons/BlockComparisons.tsx'
import { ComparisonWays } from '../comparisons/ComparisonWays.tsx'
import { BlockText } from '../document/BlockText.tsx'
import { useBlockDocument } from '../document/useBlockDocument.ts'
import { useMoveBlock } from '../moving/useMoveBlock.tsx'

interface BlockPreviewProps {
  readonly row: BlockRow
  /** As the list has them. */
  readonly ids: readonly string[]
  readonly onSelect: (id: string | undefined) => void
}

/** Reads one block over the list. */
export function BlockPreview({ row, ids, onSelect }: BlockPreviewProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { list, scope: home } = usePlace()
  const { evaluationsOf, mayWrite, nameOfScope } = useBlocks()
  const move = useMoveBlock(row)
  const { block, scope } = row
  const { id, capabilities = [], contexts = [], sbbs = [] } = block
  const { document } = useBlockDocument(id)
  /** The list under the block stays as it was looked at. */
  const open = (more: { readonly comparedAt?: string; readonly edit?: true } = {}) => {
    const { comparedAt, edit } = more
    moves.go({
      ...blockPlace(id, comparedAt),
      scope: home,
      ...(list !== undefined && { list }),
      ...(edit && { edit }),
    })
  }
  const compare = (comparedAt: string) => open({ comparedAt })
  const compared = evaluationsOf(id)
    .map((each) => `${nameOfScope(each.scope)}${each.evaluation.chosen === undefined ? '' : ' ✓'}`)
    .join(', ')
  const names = (records: readonly { readonly name: string }[]) =>
    records.map(({ name }) => name).join(', ') || DASH

  return (
    <Preview
      ids={ids}
      currentId={id}
      onSelect={onSelect}
      listWord={t('blocks.listWord')}
      title={block.name}
      openFull={{ onPress: () => open() }}
      actions={
        <RecordActions
          verbs={<ComparisonWays id={id} onOpen={compare} />}
          edit={mayWrite(scope) ? { onPress: () => open({ edit: true }) } : undefined}
          more={[
            {
              label: t('blocks.openIn', { scope: nameOfScope(scope) }),
              onSelect: () => moves.go({ scope, page: 'home' }),
            },
            ...move.more,
          ]}
        />
      }
      facts={
        <>
          <PreviewFact label={t('blocks.colKeptIn')}>{nameOfScope(scope)}</PreviewFact>
          <PreviewFact label={t('blocks.capabilities')}>{capabilities.length}</PreviewFact>
          <PreviewFact label={t('blocks.usageContexts')}>{names(contexts)}</PreviewFact>
          <PreviewFact label={t('blocks.solutions')}>{names(sbbs)}</PreviewFact>
          <PreviewFact label={t('blocks.colEvaluatedIn')}>{compared || t('blocks.notEvaluated')}</PreviewFact>
        </>
      }
    >
      <BlockText document={document} />
      <BlockComparisons block={block} onOpen={compare} />
      {move.dialog}
    </Preview>
  )
}

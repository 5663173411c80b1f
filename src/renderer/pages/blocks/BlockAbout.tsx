/*
 * Lays out the reading tab of a block: its document, the comparisons of its options, the
 * principles it cites and its recorded changes. The block comes from the context of the page,
 * while the chapter to show and the ways to other tabs come from the parent as props.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { RecordChanges } from '#renderer/records/changes/RecordChanges.tsx'
import { STANCE_WORD } from '#renderer/records/principles/principleWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useBlock } from './blockContext.ts'
import { BlockComparisons } from './comparisons/BlockComparisons.tsx'
import { BlockText } from './document/BlockText.tsx'
import { useChapter } from './document/useChapter.ts'

interface BlockAboutProps {
  /** The chapter to bring into view. */
  readonly chapter: string | undefined
  /**
   * Also called when the text is blank or holds no such heading, so the parent can drop the
   * request and the same chapter can be asked for again later.
   */
  readonly onChapterShown: () => void
  readonly onCompare: (scope: string) => void
  readonly onRequirements: () => void
}

export function BlockAbout({ chapter, onChapterShown, onCompare, onRequirements }: BlockAboutProps) {
  const { t } = useStrings()
  const { document, row } = useBlock()
  // The ref must sit on the element around the text, because the heading is searched for inside
  // it. While the document is still being read its text is undefined, and the chapter waits.
  const text = useChapter(chapter, document?.text, onChapterShown)
  const { block, scope } = row
  return (
    <>
      <p className="blocks-quiet">{t('blocks.documentIntro')}</p>
      <div ref={text} className="blocks-text">
        <BlockText document={document} />
      </div>
      <BlockComparisons block={block} onOpen={onCompare} onRequirements={onRequirements} />
      <PrinciplesCited />
      <RecordChanges about={{ kind: 'element', id: block.id }} scope={scope} first="added" />
    </>
  )
}

function PrinciplesCited() {
  const { t } = useStrings()
  const { moves } = useParts()
  const { citationsOf, nameOfScope } = useBlocks()
  // This is the scope that keeps the block, which may differ from the scope the page was opened
  // at; the link below leads to the document there.
  const { block, scope } = useBlock().row
  const citations = citationsOf(block.id)
  return (
    <Section title={t('blocks.principles')}>
      {citations.length === 0 && <p>{t('blocks.citesNone')}</p>}
      <ul>
        {citations.map(({ id, label, stance }) => (
          <li key={id}>
            {label} <small className="blocks-quiet">{t(STANCE_WORD[stance])}</small>
          </li>
        ))}
      </ul>
      <p className="blocks-quiet">
        {t('blocks.citeWhereOpen')}{' '}
        <PanelLink onPress={() => moves.go({ scope, page: 'document', id: block.id })}>
          {t('blocks.openIn', { scope: nameOfScope(scope) })}
        </PanelLink>
      </p>
    </Section>
  )
}

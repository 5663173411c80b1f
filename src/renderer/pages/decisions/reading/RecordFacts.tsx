import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import type { AdrGateItem } from '#renderer/model/decisions/adrGate.ts'
import { headingsAt } from '#renderer/model/documents/headings.ts'
import { drawnHeading } from '#renderer/records/documents/drawnHeading.ts'

import { AdrGateList } from '../AdrGateList.tsx'
import type { ShownDecision } from '../shownDecision.ts'
import { SIGNERS_ID } from './SignersRead.tsx'

const SMALLEST = 3

interface RecordFactsProps {
  readonly shown: ShownDecision
  /** As the record shows it. */
  readonly text: string
  /** Absent where the decision can't be written. */
  readonly onWrite: ((item: AdrGateItem) => void) | undefined
}

/** Stands beside the text: what it still lacks, and the ways into it. */
export function RecordFacts({ shown, text, onWrite }: RecordFactsProps) {
  const { t } = useStrings()
  const headings = headingsAt(text)
  const listed = [...headings.entries()].filter(([, { level }]) => level <= SMALLEST)
  return (
    <>
      {onWrite && <AdrGateList {...shown} onGoTo={onWrite} />}
      {listed.length > 0 && (
        <PreviewFact label={t('adr.contents')}>
          <ul className="adr-contents">
            {listed.map(([index, heading]) => (
              <li key={heading.at} data-deep={heading.level === SMALLEST || undefined}>
                <button
                  type="button"
                  onClick={({ currentTarget }) => {
                    const drawing = currentTarget.closest('[role="region"]')?.querySelector('.md-text')
                    if (drawing) drawnHeading(drawing, headings, index)?.scrollIntoView({ block: 'start' })
                  }}
                >
                  {heading.text}
                </button>
              </li>
            ))}
            <li>
              <button
                type="button"
                onClick={() => document.getElementById(SIGNERS_ID)?.scrollIntoView({ block: 'start' })}
              >
                {t('adr.signers')}
              </button>
            </li>
          </ul>
        </PreviewFact>
      )}
    </>
  )
}

import type { ReactNode, RefObject } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownDocument } from '#renderer/kit/recordPage/MarkdownDocument.tsx'
import { documentTemplate } from '#renderer/model/documents/documentTemplate.ts'

interface RecordTextProps {
  readonly box: RefObject<HTMLDivElement | null>
  /** The text as it reads; nothing while there is none. */
  readonly drawn: ReactNode
  /** Begins to write; absent where the text is only read. */
  readonly onWrite: ((text: string) => void) | undefined
}

export function RecordText({ box, drawn, onWrite }: RecordTextProps) {
  const { t } = useStrings()
  return (
    <div ref={box} className="doc-record__text" data-testid="doc-content">
      {drawn ? (
        <MarkdownDocument>{drawn}</MarkdownDocument>
      ) : (
        <>
          <p>{t('doc.noPage')}</p>
          {onWrite && (
            <div>
              <Button size="small" onClick={() => onWrite('')}>
                {t('doc.writeText')}
              </Button>
              <Button variant="quiet" size="small" onClick={() => onWrite(documentTemplate(t))}>
                {t('doc.insertTemplate')}
              </Button>
            </div>
          )}
        </>
      )}
    </div>
  )
}

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import type { RecordSection } from '#renderer/kit/recordPage/recordSections.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { documentTemplate } from '#renderer/model/documents/documentTemplate.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import type { useWritingView } from '#renderer/records/documents/useWritingView.ts'

import type { useRecordText } from './useRecordText.ts'

interface WritingWindowProps {
  readonly name: string
  readonly shown: ReturnType<typeof useWritingView>
  readonly text: ReturnType<typeof useRecordText>
  readonly refused: string | undefined
  readonly aside: readonly RecordSection[]
}

/** Writes the text of an element, with all else that is told of it beside. */
export function WritingWindow({ name, shown: { view, views }, text, refused, aside }: WritingWindowProps) {
  const { t } = useStrings()
  return (
    <FocusedWindow
      data-guide="record.writing"
      title={t('doc.editing', { name })}
      views={views}
      changed={text.changed}
      saveRefused={refused}
      error={text.changedMeanwhile ? t('kit.draft.changedMeanwhile') : undefined}
      onSave={text.save}
      onCancel={text.cancel}
      aside={
        aside.length > 0 && (
          <div className="doc-record__aside">
            {aside.map(({ id, heading, children }) => (
              <section key={id}>
                <h2>{heading}</h2>
                {children}
              </section>
            ))}
          </div>
        )
      }
    >
      <MarkdownEditor
        variant="pane"
        autoFocus
        attachable
        takesPictures
        label={t('doc.source')}
        labelHidden
        shownAs={view}
        value={text.draft ?? ''}
        onChange={text.type}
        onBlur={text.commit}
        template={{ label: t('doc.insertTemplate'), text: documentTemplate(t) }}
        renderPreview={(markdown, how) =>
          markdown.trim() === '' ? t('common.empty') : renderMarkdown(markdown, how)
        }
      />
    </FocusedWindow>
  )
}

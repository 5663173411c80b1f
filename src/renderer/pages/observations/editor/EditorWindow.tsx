import './editor.css'
import { type ReactNode, useState } from 'react'

import { TitleField, TitleRead } from '#renderer/kit/fields/TitleField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow, type WritingView } from '#renderer/kit/pages/FocusedWindow.tsx'
import { MarkdownEditor, MarkdownFlow, MarkdownFlowBar, MarkdownFlowBeside } from '#renderer/lazyParts.ts'
import { wordCount } from '#renderer/model/documents/wordCount.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useWritingView } from '#renderer/records/documents/useWritingView.ts'

import { problemsLine } from '../forms/formWords.ts'

/** What every editor is given of the record that it opened with. */
export interface EditorProps {
  /** Somebody has removed the record, or it may only be read by now. */
  readonly isGone: boolean
  readonly onClose: () => void
}

interface EditorWindowProps extends EditorProps {
  readonly code: string
  /** As written so far. */
  readonly record: { readonly title: string; readonly body: string }
  /** What the window is for. */
  readonly name: string
  readonly title: {
    readonly label: string
    readonly hint: string
    readonly problem: string | undefined
  }
  readonly onWrite: (said: { readonly title: string } | { readonly body: string }) => void
  /** How many fields are wrong. */
  readonly problems: number
  readonly isChanged: boolean
  /** Answers whether the changes have landed. */
  readonly onSave: () => boolean
  readonly template: string
  /** Stands in place of the one text. */
  readonly text?: ReactNode
  /** Stand between the title and the text, to write and to read. */
  readonly parts?: ReactNode
  readonly partsRead?: ReactNode
  readonly aside?: ((isReading: boolean) => ReactNode) | undefined
}

/** From this width on the text is read beside its editor from the start. */
const OPENS_BESIDE = '(min-width: 1600px)'

/** Writes a record alone on the screen. */
export function EditorWindow({ record, isGone, isChanged, onSave, onClose, ...given }: EditorWindowProps) {
  const { t } = useStrings()
  const { code, name, title, problems, onWrite, template, text, parts, partsRead, aside } = given
  const [first] = useState<WritingView>(() => (window.matchMedia?.(OPENS_BESIDE).matches ? 'side' : 'write'))
  const { view, views } = useWritingView(first)
  return (
    <FocusedWindow
      title={name}
      number={code}
      views={views}
      changed={isChanged}
      saveRefused={isGone ? t('observation.editGone') : problemsLine(problems, t)}
      onSave={() => {
        if (!isChanged || onSave()) onClose()
      }}
      onCancel={onClose}
      aside={aside && <div className="obs-form obs-editor__aside">{aside(view === 'preview')}</div>}
      data-guide="record.editor"
    >
      <div className="obs-editor">
        <MarkdownFlow>
          <MarkdownFlowBar words={wordCount(record.body)} isWriting={view !== 'preview'} />
          <MarkdownFlowBeside
            view={view}
            writing={
              <div className="obs-editor__text">
                <TitleField
                  required
                  autoFocus
                  label={title.label}
                  hint={title.hint}
                  error={title.problem}
                  value={record.title}
                  onChange={(said) => onWrite({ title: said.replaceAll('\n', ' ') })}
                />
                {parts}
                {text ?? (
                  <MarkdownEditor
                    variant="flow"
                    label={t('observation.formDescription')}
                    labelHidden
                    attachable
                    takesPictures
                    minRows={8}
                    template={{ label: t('md.fromTemplate'), text: template }}
                    value={record.body}
                    onChange={(body) => onWrite({ body })}
                  />
                )}
              </div>
            }
            reading={
              <>
                <TitleRead>{record.title}</TitleRead>
                {partsRead}
                {renderMarkdown(record.body)}
              </>
            }
          />
        </MarkdownFlow>
      </div>
    </FocusedWindow>
  )
}

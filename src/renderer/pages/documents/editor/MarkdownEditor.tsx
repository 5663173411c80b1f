import './markdownEditor.css'
import { type FocusEvent, type ReactNode, useId, useRef, useState } from 'react'
import { createPortal } from 'react-dom'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import type { WritingView } from '#renderer/kit/pages/FocusedWindow.tsx'
import { focusLeaves } from '#renderer/kit/surfaces/focusLeaves.ts'

import { PictureList } from '../files/PictureList.tsx'
import { useFilesComing } from '../files/useFilesComing.ts'
import { useFlowSeat } from '../flow/useFlowSeat.ts'
import { EditorFoot } from './EditorFoot.tsx'
import { FieldBar, FlowHead } from './EditorHead.tsx'
import { MarkdownGuide } from './MarkdownGuide.tsx'
import { OpenTextContext, type Template } from './openText.ts'
import { PaneBar } from './PaneBar.tsx'
import { SourceColumn } from './SourceColumn.tsx'
import { TextPreview } from './TextPreview.tsx'
import { useMarkdownText } from './useMarkdownText.ts'
import { useRested } from './useRested.ts'
import { useTextBox } from './useTextBox.ts'

export interface MarkdownEditorProps {
  value: string
  onChange: (markdown: string) => void
  /** A field of a form, the only thing in a writing window, or one of several parts of a record in a `MarkdownFlow`. */
  variant?: 'field' | 'pane' | 'flow'
  label?: string | undefined
  /** The label is only spoken. */
  labelHidden?: boolean | undefined
  required?: boolean | undefined
  /** Small words after the label of a field. */
  note?: string | undefined
  /** Explains the text, under it or beside its heading. */
  helper?: ReactNode
  placeholder?: string | undefined
  error?: boolean | undefined
  disabled?: boolean | undefined
  autoFocus?: boolean | undefined
  /** Draws the text as it will read. Without it there is no preview. */
  renderPreview?: ((markdown: string, shown: { readonly written: true }) => ReactNode) | undefined
  /** The window around the editor has the choice of view. */
  shownAs?: WritingView | undefined
  minRows?: number | undefined
  /** From here on a field scrolls. */
  maxRows?: number | undefined
  template?: Template | undefined
  /** Files can be attached where the open source keeps them. */
  attachable?: boolean | undefined
  /** Pictures of the open scope can stand in the text: it is only read where that library is at hand. */
  takesPictures?: boolean | undefined
  onSubmit?: (() => void) | undefined
  onBlur?: (() => void) | undefined
  /** Of the text area. */
  testId?: string | undefined
  /** Stands above the text of a pane. */
  above?: ReactNode
}

/** Writes a Markdown text as it is stored, with help for what is tedious to type. */
export function MarkdownEditor(given: MarkdownEditorProps) {
  const { value, variant = 'field', helper, disabled = false, renderPreview } = given
  const id = useId()
  const root = useRef<HTMLDivElement>(null)
  const fileInput = useRef<HTMLInputElement>(null)
  const area = useRef<HTMLTextAreaElement>(null)
  const opensAt = variant === 'pane' && given.autoFocus ? 'start' : 'end'
  const box = useTextBox(area, value, given.onChange, opensAt)
  const text = useMarkdownText(given, box, { root, fileInput })
  const files = useFilesComing(text)
  const seat = useFlowSeat(id, variant === 'flow')
  const written = useRested(value)
  const [isActive, setActive] = useState(false)

  const { view, isWriting, guideShown, picturesShown } = text
  const isBlank = value.trim() === ''
  const bar = <PaneBar written={written} isBlank={isBlank} />
  const pictures = isWriting && picturesShown && (
    <PictureList written={written} onAdd={(file) => files.take([file])} />
  )
  return (
    <OpenTextContext value={text}>
      <div
        ref={root}
        className="md-editor"
        data-variant={variant}
        data-invalid={given.error || undefined}
        data-dropping={files.isDropping || undefined}
        onFocus={() => {
          setActive(true)
          seat?.claim()
        }}
        onBlur={(blur: FocusEvent) => focusLeaves(blur) && setActive(false)}
      >
        {variant === 'field' && <FieldBar {...given} id={id} isActive={isActive} />}
        {variant === 'flow' && <FlowHead {...given} id={id} />}
        {variant === 'pane' && bar}
        {variant !== 'flow' && pictures}
        {seat?.mine &&
          seat.slot &&
          createPortal(
            <>
              {bar}
              {pictures}
              {isWriting && guideShown && <MarkdownGuide />}
            </>,
            seat.slot,
          )}
        <div className="md-columns" data-view={view}>
          <SourceColumn {...given} id={id} written={written} files={files} onWritten={box.written} />
          {view !== 'write' && renderPreview && <TextPreview written={written} render={renderPreview} />}
        </div>
        {helper && variant !== 'flow' && <FieldText error={given.error}>{helper}</FieldText>}
        {variant === 'field' && !disabled && <EditorFoot written={written} />}
        {text.attachments && !disabled && (
          <input
            ref={fileInput}
            hidden
            type="file"
            multiple
            onChange={({ target }) => {
              files.take([...(target.files ?? [])])
              // Or choosing the same file again would change nothing.
              target.value = ''
            }}
          />
        )}
      </div>
    </OpenTextContext>
  )
}

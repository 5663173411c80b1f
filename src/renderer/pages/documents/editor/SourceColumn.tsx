/*
 * Shows the text area that holds the stored Markdown and ties it to completion, writing keys and
 * incoming files. An input event is reported to the editor first, and then the completion list
 * follows the caret. Messages about files stand above the text in a pane and below it elsewhere,
 * and a pane has its foot in here too.
 */
import type { CSSProperties } from 'react'

import { TextArea } from '#renderer/kit/fields/TextArea.tsx'
import { useInFocusedWindow } from '#renderer/kit/pages/insideFocused.ts'

import { useReferenceCompletion } from '../completion/useReferenceCompletion.tsx'
import { useSlashBlocks } from '../completion/useSlashBlocks.ts'
import { SaidLine } from '../files/SaidLine.tsx'
import type { useFilesComing } from '../files/useFilesComing.ts'
import { EditorFoot } from './EditorFoot.tsx'
import type { MarkdownEditorProps } from './MarkdownEditor.tsx'
import { useOpenText } from './openText.ts'
import { useWritingKeys } from './useWritingKeys.ts'

const MIN_ROWS = 3
/**
 * Holds only outside a focused window and where the caller gives no maxRows. Inside one the limit
 * stays undefined, so --max-rows isn't set on the area.
 */
const MAX_ROWS = 14

interface SourceColumnProps extends MarkdownEditorProps {
  id: string
  /** The text as it was when its writer last paused. */
  written: string
  files: ReturnType<typeof useFilesComing>
  /**
   * Called at each input event, unlike the written text, which changes only after a pause.
   */
  onWritten: () => void
}

/** The text as it is stored. It stays while the preview hides it, and with it the caret and what can be undone. */
export function SourceColumn({ id, written, files, onWritten, ...given }: SourceColumnProps) {
  const text = useOpenText()
  // The slash blocks are passed into the reference completion, so one list serves both. Its key
  // handler reaches the area through useWritingKeys, which supplies the only onKeyDown set here by
  // name.
  const completion = useReferenceCompletion(text, useSlashBlocks(text))
  const onKeyDown = useWritingKeys(text, { listTakes: completion.onKeyDown, onSubmit: given.onSubmit })
  const isFocused = useInFocusedWindow()

  const { variant, view } = text
  const { label, helper, disabled, minRows = MIN_ROWS, maxRows = isFocused ? undefined : MAX_ROWS } = given
  // A pane draws no label and a hidden one is only spoken; in both cases the label becomes the
  // aria-label instead.
  const isLabelled = variant !== 'pane' && !given.labelHidden
  const said = <SaidLine said={files.said} />
  // Only a plain string can stand in as placeholder, so a helper made of elements gives no hint.
  // The caller's own placeholder goes first.
  const hint = typeof helper === 'string' && variant === 'flow' ? helper : undefined
  // The order of the area's props matters: onInput, onSelect, onKeyDown and onBlur come after the
  // two spreads and would replace handlers of the same name in them.
  return (
    <div className="md-source" hidden={view === 'preview'}>
      {given.above}
      {variant === 'pane' && said}
      <TextArea
        ref={text.area}
        id={id}
        rows={minRows}
        data-testid={given.testId}
        style={{ '--min-rows': minRows, '--max-rows': maxRows } as CSSProperties}
        spellCheck
        placeholder={given.placeholder ?? hint}
        disabled={disabled}
        autoFocus={given.autoFocus}
        required={given.required}
        aria-label={isLabelled ? undefined : label}
        aria-invalid={given.error || undefined}
        aria-describedby={hint && isLabelled ? `${id}-hint` : undefined}
        aria-autocomplete="list"
        {...completion.ties}
        {...files.handlers}
        onInput={() => {
          onWritten()
          completion.follow()
        }}
        onSelect={completion.follow}
        onKeyDown={onKeyDown}
        onBlur={() => {
          completion.close()
          given.onBlur?.()
        }}
      />
      {variant !== 'pane' && said}
      {variant === 'pane' && !disabled && <EditorFoot written={written} />}
      {completion.list}
    </div>
  )
}

/*
 * Holds the draft of the row being edited and decides what happens to it. RowEditing remembers the
 * value it opened with, compares draft and stored value against it, and hands Editor the functions
 * to change, commit, cancel or leave. Editor picks the field by the row's edit and maps keys and
 * blur onto those functions. Commit and leave both run through take, which checks first, then
 * closes, then writes; cancel closes without writing.
 */
import { type KeyboardEvent, type ReactNode, useEffect, useEffectEvent, useId, useState } from 'react'

import { leaveAsked } from '../drafts/leaveWithDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { writeTyped } from '../drafts/writeTyped.ts'
import { DateInput } from '../fields/DateInput.tsx'
import { FieldText } from '../fields/FieldText.tsx'
import { Select } from '../fields/Select.tsx'
import { TextArea } from '../fields/TextArea.tsx'
import { TextInput } from '../fields/TextInput.tsx'
import { claimKey, commandKey } from '../keys/keyClaims.ts'
import { ChangedMeanwhile } from './ChangedMeanwhile.tsx'
import type { PropertyRowProps } from './PropertyRow.tsx'
import type { Rows } from './rowsContext.ts'

/** What an editor of the caller's making is handed. */
export interface RowEditor {
  readonly value: string
  /** The value is another than when the editor opened. */
  readonly hasMoved: boolean
  readonly onChange: (draft: string) => void
  /** Takes the value given, or else the draft. */
  readonly commit: (value?: string) => void
  readonly cancel: () => void
  /** Takes the draft, for a focus that has gone elsewhere and is to stay there. */
  readonly leave: () => void
  /** For the field: its name, its focus and what is wrong with it. */
  readonly ties: {
    readonly 'aria-label': string
    readonly autoFocus: true
    readonly 'aria-invalid'?: true
    readonly 'aria-describedby'?: string
  }
}

export type DrawEditor = (editor: RowEditor) => ReactNode

interface RowEditingProps extends Pick<Rows, 'onHelp'> {
  row: PropertyRowProps
  close: (focusBack: boolean) => void
}

/**
 * Has to be mounted afresh for each editing, since the start value is taken once.
 */
export function RowEditing({ row, onHelp, close }: RowEditingProps) {
  const { label, check, onCommit, help, value = '' } = row
  // Several records have no common value, so their draft starts empty.
  const stored = row.mixed === undefined ? value : ''
  // State without a setter: it keeps the opening value while stored follows the props, and the
  // difference shows that others changed it.
  const [start] = useState(stored)
  const [draft, setDraft] = useState(start)
  const [message, refuse] = useState<string>()
  const messageId = useId()
  useHelpWhileEdited(help, onHelp)
  // Counts as a draft only while it differs from the opening value, so typing a letter and
  // deleting it leaves none.
  useDraft(draft !== start)
  const hasMoved = stored !== start

  // A refusal keeps the editor open with the refused text as draft; an accepted value clears an
  // earlier message.
  const take = (next: string, focusBack: boolean) => {
    const refusal = check?.(next)
    refuse(refusal)
    if (refusal) return setDraft(next)
    close(focusBack)
    // Opened at 'Meters' while others set 'Places': an untouched draft must not write 'Meters'
    // back, and a typed 'Places' is already stored. Only a third value is written.
    if (next !== start && next !== stored) writeTyped(hasMoved, () => onCommit?.(next))
  }
  return (
    <div className="kit-row__editor" data-shortcuts-ignore="">
      <Editor
        edit={row.edit}
        leave={() => {
          if (!leaveAsked()) take(draft, false)
        }}
        close={close}
        value={draft}
        hasMoved={hasMoved}
        onChange={setDraft}
        commit={(next = draft) => take(next, true)}
        cancel={() => close(true)}
        ties={{
          'aria-label': label,
          autoFocus: true,
          ...(message && { 'aria-invalid': true, 'aria-describedby': messageId }),
        }}
      />
      {message && (
        <FieldText id={messageId} error>
          {message}
        </FieldText>
      )}
      {hasMoved && typeof row.edit !== 'function' && <ChangedMeanwhile />}
    </div>
  )
}

function useHelpWhileEdited(help: string | undefined, onHelp: Rows['onHelp']) {
  // Calls the latest onHelp without making it a dependency, so a caller that passes a new function
  // on each render does not restart the effect.
  const tell = useEffectEvent((topic: string | undefined) => onHelp?.(topic))
  useEffect(() => {
    if (!help) return undefined
    tell(help)
    return () => tell(undefined)
  }, [help])
}

interface EditorProps extends RowEditor, Pick<PropertyRowProps, 'edit'> {
  close: (focusBack: boolean) => void
}

/**
 * Takes close out of the props, so an editor of the caller's making gets only what RowEditor
 * names.
 */
function Editor({ edit, close, ...editor }: EditorProps) {
  const { value, onChange, commit, cancel, leave, ties } = editor
  // Called as a plain function and not drawn as a component, so hooks in it would run as Editor's
  // own.
  if (typeof edit === 'function') return edit(editor)

  const pressKey = (key: KeyboardEvent) => {
    if (key.key === 'Escape') {
      // Claimed so that what surrounds the row does not act on the same Escape.
      claimKey(key)
      cancel()
    } else if (key.key === 'Enter' && (edit !== 'long' || commandKey(key))) {
      // Keeps Enter from its default, such as a new line in the text area.
      key.preventDefault()
      commit()
    }
  }
  const field = { ...ties, value, onKeyDown: pressKey }
  if (typeof edit === 'object') {
    return (
      <Select
        data-fit
        startOpen
        {...field}
        options={edit.options}
        onChange={commit}
        onDismiss={cancel}
        onBlur={() => close(false)}
      />
    )
  }
  if (edit === 'date') return <DateInput data-fit {...field} onChange={onChange} onBlur={leave} />
  if (edit === 'long') {
    return (
      <TextArea
        {...field}
        ref={writeOn}
        rows={3}
        onChange={({ target }) => onChange(target.value)}
        onBlur={leave}
      />
    )
  }
  return <TextInput data-fit {...field} onChange={({ target }) => onChange(target.value)} onBlur={leave} />
}

/** A text area starts with its caret before the text, where nobody goes on writing. */
function writeOn(area: HTMLTextAreaElement | null) {
  // React passes null when the area goes.
  area?.setSelectionRange(area.value.length, area.value.length)
}

/*
 * Runs the list that completes a "/", "[[" or "@" in a text area. follow compares what stands
 * before the caret with the open state, and opens, narrows or closes the list. The rows are
 * derived from that state, blocks before records, and onKeyDown moves among them or chooses one.
 * Choosing stretches the selection back to where the command starts, so that the row writes over
 * what was typed.
 */
import { type KeyboardEvent, type ReactNode, useId, useMemo, useState } from 'react'

import { chordHeld, claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { rovedIndex } from '#renderer/kit/tabs/rovedIndex.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { findReferables } from '#renderer/model/references/findReferables.ts'
import { completionAt } from '#renderer/records/references/completionAt.ts'
import { useReferences } from '#renderer/records/references/referencesContext.ts'

import { caretRect } from '../editor/caretRect.ts'
import type { TextBox } from '../editor/openText.ts'
import type { TextState } from '../writing/textState.ts'
import { CompletionList, type CompletionRow } from './CompletionList.tsx'
import { KIND_WORD } from './referableWords.ts'
import { slashAt } from './slashAt.ts'
import type { SlashBlock } from './useSlashBlocks.ts'
import { withReferable } from './withReferable.ts'

const REFERABLES_SHOWN = 8

interface Typed {
  /** Where the "/", "[[" or "@" stands. */
  readonly start: number
  readonly query: string
  readonly isSlash: boolean
}

interface Open extends Typed {
  /** Where the list hangs. */
  readonly anchor: DOMRect
  readonly blocks: readonly SlashBlock[]
  readonly active: number
}

interface Completion {
  /** Opens, narrows or closes the list by what stands before the caret. */
  follow(): void
  close(): void
  /** Whether the list took the key. */
  onKeyDown(key: KeyboardEvent): boolean
  readonly list: ReactNode
  /** Tie the text area to the list. */
  readonly ties: { readonly 'aria-controls'?: string; readonly 'aria-activedescendant'?: string }
}

/** Offers what can follow a "/", a "[[" or an "@" while it is typed. */
export function useReferenceCompletion(
  { area, now, apply }: TextBox,
  blocksFor: (text: string) => readonly SlashBlock[],
): Completion {
  const { t } = useStrings()
  const id = useId()
  const references = useReferences()
  const [open, setOpen] = useState<Open>()
  const close = () => setOpen(undefined)

  // A "/" offers blocks and records alike. For "[[" and "@" the blocks are empty, which leaves the
  // records alone.
  const rows = useMemo((): readonly CompletionRow[] => {
    if (!open) return []
    const { query, blocks } = open
    return [
      ...blocks
        .filter(({ key, label }) => matchesQuery(query, [label, key]))
        .map(({ key, label, run }) => ({ id: `block ${key}`, word: t('md.slashBlock'), label, put: run })),
      ...findReferables(references?.referables() ?? [], query, REFERABLES_SHOWN).map((referable) => ({
        id: `${referable.kind} ${referable.key}`,
        word: t(KIND_WORD[referable.kind]),
        label: referable.label,
        detail: referable.detail,
        put: (typed: TextState) => apply(withReferable(typed, referable)),
      })),
    ]
  }, [open, references, t, apply])

  const typedAt = ({ text, start, end }: TextState): Typed | undefined => {
    // Only a bare caret can stand behind a command; a stretch of selected text closes the list.
    if (start !== end) return undefined
    const slash = slashAt(text, start)
    if (slash) return { ...slash, isSlash: true }
    const reference = references && completionAt(text, start)
    return reference && { start: reference.start, query: reference.query, isSlash: false }
  }

  const follow = () => {
    const state = now()
    const typed = state && typedAt(state)
    if (!typed || !area.current) return close()
    // Another start or another kind of command opens the list afresh, and only then are the blocks
    // asked for. From "/ta" to "/tab" the start stays, so the blocks are kept and the first row
    // becomes active again. With the same query nothing is set, so following again does not undo a
    // move by the arrows.
    if (open?.start !== typed.start || open.isSlash !== typed.isSlash) {
      const blocks = typed.isSlash ? blocksFor(state.text) : []
      setOpen({ ...typed, blocks, anchor: caretRect(area.current, typed.start), active: 0 })
    } else if (open.query !== typed.query) {
      // A word that grows may go to the next line.
      setOpen({ ...open, ...typed, anchor: caretRect(area.current, typed.start), active: 0 })
    }
  }

  const choose = (row: CompletionRow) => {
    const state = now()
    // In "See [[ord" with the caret at 9, the open start is 4, so the row is given "[[ord" as the
    // selection to replace.
    if (open && state) row.put({ ...state, start: open.start })
    close()
  }

  // Answers true only for a key that it has acted on and claimed. With no row to choose or a
  // modifier held, the key is left to the text, so Enter breaks the line again where nothing
  // matches.
  const onKeyDown = (key: KeyboardEvent) => {
    const row = open && rows[open.active]
    if (!row || chordHeld(key) || key.altKey || key.shiftKey) return false
    if (key.key === 'Enter' || key.key === 'Tab') choose(row)
    else if (key.key === 'Escape') close()
    else if (key.key === 'ArrowDown' || key.key === 'ArrowUp') {
      // The way round is closed: with two rows, ArrowUp on the first makes the last one active.
      setOpen({ ...open, active: rovedIndex(key.key, open.active, rows.length) ?? 0 })
    } else return false
    claimKey(key)
    return true
  }

  // A query without matches keeps the state but draws nothing, so taking back a letter can show
  // rows again. The ties go along with the list, or they would name ids that are not on the page.
  const isShown = open !== undefined && rows.length > 0
  return {
    follow,
    close,
    onKeyDown,
    ties: isShown ? { 'aria-controls': id, 'aria-activedescendant': `${id}-${open.active}` } : {},
    list: isShown && (
      <CompletionList
        id={id}
        label={open.isSlash ? t('md.slashList') : t('doc.refCompletion')}
        rows={rows}
        active={open.active}
        anchor={open.anchor}
        onChoose={choose}
      />
    ),
  }
}

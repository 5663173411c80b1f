import { type Chord, formatChord, type Platform } from '#renderer/kit/keys/chords.ts'
import type { Language } from '#shared/words/languages.ts'

/** What decides whether a shortcut acts now. */
interface ShortcutContext {
  readonly readOnly: boolean
  readonly hasSelection: boolean
}

interface ShortcutRow extends Chord {
  readonly id: string
  /** Rows that do the same share it, and stand on the sheet of keys together. */
  readonly labelKey: string
  readonly group: 'edit' | 'general' | 'selection' | 'view'
  /** Absent: always. */
  readonly when?: (context: ShortcutContext) => boolean
  /** No Mac keyboard has the key. */
  readonly noMacKey?: true
}

const withSelection = ({ hasSelection }: ShortcutContext) => hasSelection
const notReadOnly = ({ readOnly }: ShortcutContext) => !readOnly
const notReadOnlyWithSelection = (context: ShortcutContext) => notReadOnly(context) && withSelection(context)
/** The zoom keys of every canvas, or the menu of the window, answer it; here it is only told. */
const never = () => false

/** A press goes to the first row that it matches. */
const ROWS = [
  { id: 'select-all', keys: ['Mod', 'a'], labelKey: 'shortcut.select-all', group: 'selection' },
  {
    id: 'deselect',
    keys: ['Escape'],
    labelKey: 'shortcut.deselect',
    group: 'selection',
    when: withSelection,
  },
  { id: 'copy', keys: ['Mod', 'c'], labelKey: 'shortcut.copy', group: 'edit', when: withSelection },
  { id: 'paste', keys: ['Mod', 'v'], labelKey: 'shortcut.paste', group: 'edit', when: notReadOnly },
  { id: 'cut', keys: ['Mod', 'x'], labelKey: 'shortcut.cut', group: 'edit', when: notReadOnlyWithSelection },
  {
    id: 'duplicate',
    keys: ['Mod', 'd'],
    labelKey: 'shortcut.duplicate',
    group: 'edit',
    when: notReadOnlyWithSelection,
  },
  {
    id: 'delete',
    keys: ['Delete'],
    labelKey: 'shortcut.delete',
    group: 'edit',
    when: notReadOnlyWithSelection,
  },
  {
    id: 'open-documentation',
    keys: ['Enter'],
    labelKey: 'shortcut.open-documentation',
    group: 'selection',
    when: withSelection,
  },
  { id: 'rename', keys: ['F2'], labelKey: 'shortcut.rename', group: 'edit', when: notReadOnlyWithSelection },
  { id: 'nudge', keys: ['Arrow'], labelKey: 'shortcut.nudge', group: 'edit', when: notReadOnlyWithSelection },
  {
    id: 'nudge-fine',
    keys: ['Shift', 'Arrow'],
    labelKey: 'shortcut.nudge-fine',
    group: 'edit',
    when: notReadOnlyWithSelection,
  },
  { id: 'undo', keys: ['Mod', 'z'], labelKey: 'shortcut.undo', group: 'edit', when: notReadOnly },
  { id: 'redo', keys: ['Mod', 'Shift', 'z'], labelKey: 'shortcut.redo', group: 'edit', when: notReadOnly },
  { id: 'redo-alt', keys: ['Mod', 'y'], labelKey: 'shortcut.redo', group: 'edit', when: notReadOnly },
  { id: 'level-in', keys: ['Mod', 'ArrowDown'], labelKey: 'shortcut.level-in', group: 'selection' },
  { id: 'level-out', keys: ['Mod', 'ArrowUp'], labelKey: 'shortcut.level-out', group: 'selection' },
  { id: 'zoom-in', keys: ['='], labelKey: 'shortcut.zoom-in', group: 'view' },
  { id: 'zoom-out', keys: ['-'], labelKey: 'shortcut.zoom-out', group: 'view' },
  { id: 'fit-view', keys: ['Shift', '1'], labelKey: 'shortcut.fit-view', group: 'view' },
  { id: 'zoom-100', keys: ['Shift', '2'], labelKey: 'shortcut.zoom-100', group: 'view' },
  { id: 'zoom-in-mod', keys: ['Mod', '='], labelKey: 'shortcut.zoom-in', group: 'view', when: never },
  { id: 'zoom-out-mod', keys: ['Mod', '-'], labelKey: 'shortcut.zoom-out', group: 'view', when: never },
  { id: 'zoom-100-mod', keys: ['Mod', '0'], labelKey: 'shortcut.zoom-100', group: 'view', when: never },
  { id: 'force-save', keys: ['Mod', 's'], labelKey: 'shortcut.force-save', group: 'general' },
  { id: 'context-menu', keys: ['Shift', 'F10'], labelKey: 'shortcut.context-menu', group: 'general' },
  {
    id: 'context-menu-key',
    keys: ['ContextMenu'],
    labelKey: 'shortcut.context-menu',
    group: 'general',
    noMacKey: true,
  },
  { id: 'help', keys: ['?'], labelKey: 'shortcut.help', group: 'general' },
  { id: 'find', keys: ['Mod', 'f'], labelKey: 'shortcut.find', group: 'general' },
] as const satisfies readonly ShortcutRow[]

export type ShortcutId = (typeof ROWS)[number]['id']

export interface CanvasShortcut extends ShortcutRow {
  readonly id: ShortcutId
}

export const CANVAS_SHORTCUTS: readonly CanvasShortcut[] = ROWS

/** The chord of a shortcut as menus write it. */
export function formatShortcut(id: ShortcutId, platform: Platform, language?: Language): string | undefined {
  const row = CANVAS_SHORTCUTS.find((each) => each.id === id)
  return row && formatChord(row, platform, language)
}

export interface ShortcutSheetRow extends Pick<CanvasShortcut, 'group' | 'labelKey'> {
  readonly keys: readonly string[]
}

/** The sheet of keys: one row for all chords that do the same. The sheets add "?" themselves. */
export function canvasKeyRows(platform: Platform, language?: Language): readonly ShortcutSheetRow[] {
  const rows = new Map<string, ShortcutSheetRow>()
  for (const shortcut of CANVAS_SHORTCUTS) {
    if (shortcut.id === 'help' || (shortcut.noMacKey && platform === 'mac')) continue
    const { labelKey, group } = shortcut
    const keys = rows.get(labelKey)?.keys ?? []
    const chord = formatChord(shortcut, platform, language)
    rows.set(labelKey, { labelKey, group, keys: keys.includes(chord) ? keys : [...keys, chord] })
  }
  return [...rows.values()]
}

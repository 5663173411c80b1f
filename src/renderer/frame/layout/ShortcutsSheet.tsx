import { KeySheet } from '#renderer/kit/dialogs/KeySheet.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { commandsTable } from '#renderer/shell/commands/commandsTable.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { acceleratorName, isMac } from '#shared/words/keyNames.ts'

import { abilitiesNow } from '../bars/abilities.ts'
import { FRAME_KEYS, frameKeyName } from '../frameKeys.ts'

const GROUPS = ['file', 'edit', 'go', 'view', 'help'] as const
/** The keys of these mean something else in a list or a text, so they stand with those of a board. */
const OF_BOARDS = ['deleteSelection', 'selectAll']

interface ShortcutsSheetProps {
  /** The keys of a board, with the text key of what each does. */
  readonly boardRows: readonly { readonly labelKey: string; readonly keys: readonly string[] }[]
  readonly onClose: () => void
}

/** Every key of the app, each told once. */
export function ShortcutsSheet({ boardRows, onClose }: ShortcutsSheetProps) {
  const { t, language } = useStrings()
  const parts = useParts()
  const mac = isMac()
  // Somebody who looks a key up may want it elsewhere.
  const can = { ...abilitiesNow(parts), picture: true, scope: true }
  const commands = commandsTable(can, mac ? 'darwin' : 'other')
  const { redo, ...own } = FRAME_KEYS
  const everywhere = [
    ...Object.values(own).map(({ label, key }) => ({ label, keys: key })),
    ...GROUPS.flatMap((group) => commands.filter((row) => row.group === group)).filter(
      ({ command }) => !OF_BOARDS.includes(command.type),
    ),
    // Another key of a command that the menus have.
    { label: redo.label, keys: redo.key },
  ]
  const frame = new Map<string, readonly string[]>()
  for (const { label, keys } of everywhere) {
    if (!keys) continue
    const words = t(label)
    const known = frame.get(words) ?? []
    frame.set(words, [...new Set([...known, acceleratorName(keys, mac, language)])])
  }
  const told = new Set([...frame.values()].flat())
  // On a board it also lets go of what is selected.
  told.delete(frameKeyName('leave', language))
  const board = boardRows.map(({ labelKey, keys }) => ({
    label: t(labelKey),
    keys: keys.filter((key) => !told.has(key)),
  }))
  return (
    <KeySheet
      open
      onClose={onClose}
      title={t('frame.shortcutsTitle')}
      closeLabel={t('frame.close')}
      orWord={t('frame.keysOr')}
      groups={[
        { title: t('frame.group.frame'), rows: Array.from(frame, ([label, keys]) => ({ label, keys })) },
        { title: t('frame.group.canvas'), rows: board.filter(({ keys }) => keys.length > 0) },
      ]}
    />
  )
}

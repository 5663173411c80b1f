import { KeySheet } from '#renderer/kit/dialogs/KeySheet.tsx'
import { detectPlatform } from '#renderer/kit/keys/chords.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { canvasKeyRows } from '../shortcuts/shortcutTable.ts'

const GROUP_LABELS = {
  selection: 'shortcutGroup.selection',
  edit: 'shortcutGroup.edit',
  view: 'shortcutGroup.view',
  general: 'shortcutGroup.general',
} as const

interface ShortcutsHelpProps {
  readonly onClose: () => void
}

/** The keys of a board. */
export function ShortcutsHelpDialog({ onClose }: ShortcutsHelpProps) {
  const { t, language } = useStrings()
  const rows = canvasKeyRows(detectPlatform(), language)
  return (
    <KeySheet
      open
      onClose={onClose}
      title={t('shortcuts.title')}
      closeLabel={t('common.close')}
      orWord={t('shortcuts.or')}
      groups={Object.entries(GROUP_LABELS).map(([group, title]) => ({
        title: t(title),
        rows: [
          ...rows
            .filter((row) => row.group === group)
            .map(({ labelKey, keys }) => ({ label: t(labelKey), keys })),
          ...(group === 'general' ? [{ label: t('shortcut.help'), keys: ['?'] }] : []),
        ],
      }))}
    />
  )
}

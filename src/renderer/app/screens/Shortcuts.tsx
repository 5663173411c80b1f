import { canvasKeyRows } from '#renderer/diagram/shortcuts/shortcutTable.ts'
import { ShortcutsSheet } from '#renderer/frame/layout/ShortcutsSheet.tsx'
import { detectPlatform } from '#renderer/kit/keys/chords.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** The sheet of keys: those of the frame, and those of boards, which the frame does not know. */
export function Shortcuts({ onClose }: { readonly onClose: () => void }) {
  const { language } = useStrings()
  return <ShortcutsSheet boardRows={canvasKeyRows(detectPlatform(), language)} onClose={onClose} />
}

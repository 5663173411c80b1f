/*
 * Draws the button that pins the tree, pressed both when the person pinned it and when the tree
 * shows by itself. The pin lives in the frame store, and `pinTree` flips it there and keeps it as
 * a preference.
 */
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { icon } from '#renderer/kit/icons/icon.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useFrame } from '#renderer/shell/frame/usePlace.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { frameKeyName } from '../frameKeys.ts'
import { treeAlwaysOn, treeReason } from '../tree/treeAlwaysOn.ts'

export function TreeToggle() {
  const { t, language } = useStrings()
  const parts = useParts()
  const isPinned = useFrame(parts.frame, 'pinned')
  const showsItself = treeAlwaysOn(parts)
  const label = t('frame.treeToggle')
  const tip = `${label} (${frameKeyName('tree', language)})`
  // False unless the tree shows by itself, and then the tip holds only the label and its key. With
  // a reason the tip reads 'label (key): reason'.
  const reason = showsItself && treeReason(parts.frame.get())
  return (
    <IconButton
      label={label}
      tip={reason ? `${tip}: ${t(reason)}` : tip}
      pressed={isPinned || showsItself}
      data-guide="shell.tree"
      onClick={() => pinTree(parts)}
    >
      <TreeGlyph />
    </IconButton>
  )
}

/** Pins the tree beside every screen, or lets it go. */
export function pinTree({ frame, services }: Pick<ShellParts, 'frame' | 'services'>): void {
  // Worked out once, before the store changes, so that the store and the preference get the same
  // value. The write is not awaited, so the button answers at once.
  const treePinned = !frame.get().pinned
  frame.set({ pinned: treePinned })
  void services.prefs.writePreference({ treePinned })
}

const TreeGlyph = icon(
  16,
  <>
    <rect x="1.5" y="2.5" width="13" height="11" rx="1.5" />
    <path d="M6 2.5v11" />
  </>,
  { viewBox: '0 0 16 16', strokeWidth: 1.2 },
)

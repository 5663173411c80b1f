import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { icon } from '#renderer/kit/icons/icon.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { chordName, isMac } from '#shared/words/keyNames.ts'

import type { FrameParts } from '../frameParts.ts'
import { treeReason } from './treeAlwaysOn.ts'

interface TreeToggleProps {
  readonly parts: FrameParts
  readonly pinned: boolean
  /** The place shows the tree by itself. */
  readonly onHome: boolean
}

export function TreeToggle({ parts, pinned, onHome }: TreeToggleProps) {
  const { t, language } = useStrings()
  const label = t('frame.treeToggle')
  const chord = chordName(['Mod', '\\'], isMac(), language)
  const tip = `${label} (${chord})`
  const reason = onHome && treeReason(parts.frame.get())
  return (
    <IconButton
      label={label}
      tip={reason ? `${tip}: ${t(reason)}` : tip}
      pressed={pinned || onHome}
      data-guide="shell.tree"
      onClick={() => pinTree(parts)}
    >
      <TreeGlyph />
    </IconButton>
  )
}

/** Pins the tree beside every screen, or lets it go. */
export function pinTree({ frame, services }: Pick<FrameParts, 'frame' | 'services'>): void {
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

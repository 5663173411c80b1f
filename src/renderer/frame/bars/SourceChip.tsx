/*
 * Collects what a chip needs from the open source's kind and sayings, and leaves the drawing to
 * SourceChipView. Panel and face go down as functions, so the view decides when each is drawn and
 * supplies the closer, the open state and the label.
 */
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSourceScreens } from '#renderer/shell/sources/useSourceScreens.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { SourceChipView } from './SourceChipView.tsx'

/** Only a source that has more to say of its place than the save word is named by a chip. */
export function SourceChip() {
  const { kind, sayings, source } = useShell()
  const screenProps = useSourceScreens()
  const { chipPanel: ChipPanel, chipFace: ChipFace } = kind
  const chip = kind.chip?.()
  // Any one of the three is enough for a chip. With a panel or face alone, `chip` is undefined and
  // the label comes from the source.
  if (!chip && !ChipPanel && !ChipFace) return null
  return (
    <SourceChipView
      source={source}
      describeKey={sayings?.describeKey}
      labelKey={sayings?.labelKey}
      chip={chip}
      panel={
        ChipPanel &&
        ((close) => (
          <ShellBoundary where="sourceChipPanel">
            <ChipPanel {...screenProps(source.provider)} close={close} />
          </ShellBoundary>
        ))
      }
      face={
        ChipFace &&
        ((open, label) => (
          <ShellBoundary where="sourceChipFace" fallback={label}>
            <ChipFace open={open} label={label} />
          </ShellBoundary>
        ))
      }
    />
  )
}

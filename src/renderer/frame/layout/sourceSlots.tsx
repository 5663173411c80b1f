import type { ReactNode } from 'react'

import { choose } from '#renderer/shell/frame/usePlace.ts'
import type { SlotProps, SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import type { SourceChipProps } from '../bars/SourceChipView.tsx'
import type { FrameGiven } from '../frameParts.ts'
import { SourceSlot } from './SourceSlot.tsx'

/** What a part is given that a source draws anywhere in the window. */
export function chromeProps(parts: FrameGiven, kind: string): SourceScreenProps {
  const { frame, moves, provider, props, services, writes } = parts
  const current = kind === provider.openProvider
  return {
    current,
    ...(current && { session: provider.openScope, own: provider.own, back: props.provider.back }),
    open: moves.go,
    screen: moves.screenNow(),
    movedBy: frame.get().movedBy ?? 'person',
    notify: services.toasts.notify,
    preferences: {
      read: services.prefs.readPreferences,
      write: (change) => void services.prefs.writePreference(change),
    },
    reread() {
      moves.readAgain()
      writes.treeChanged()
    },
    async flush() {
      try {
        await provider.openScope?.flush()
      } catch (cause) {
        throw new Error(reasonIn(cause, services.s), { cause })
      }
    },
  }
}

/** What a part is given that a source draws inside the frame. */
export function slotProps({ frame, moves, props, provider }: FrameGiven): SlotProps {
  return {
    own: provider.own,
    session: provider.openScope,
    open: moves.go,
    copyText: (text) => props.hostControls.copyText(text),
    closePanel: () => choose(frame, { panel: undefined }),
  }
}

export function frameBarButton(parts: FrameGiven, where: 'organisation' | 'workspace'): ReactNode {
  const { frame, moves, provider, props, services } = parts
  const { BarButton } = provider
  if (!BarButton) return undefined

  const panel = props.provider.frame?.Panel && {
    open: frame.get().place.panel === 'source',
    set: (wanted: boolean) => choose(frame, { panel: wanted ? 'source' : undefined }),
  }
  return (
    <SourceSlot parts={parts} where="sourceBarButton">
      <BarButton
        where={where}
        open={moves.go}
        screen={moves.screenNow()}
        movedBy={frame.get().movedBy ?? 'person'}
        notify={services.toasts.notify}
        session={where === 'workspace' ? provider.openScope : undefined}
        own={provider.own}
        panel={panel}
      />
    </SourceSlot>
  )
}

/** Only a source that has more to say of its place than the save word is named by a chip. */
export function frameChip(parts: FrameGiven): SourceChipProps | undefined {
  const { provider, props, source } = parts
  const { chip, ChipPanel, ChipFace } = provider
  if (!chip && !ChipPanel && !ChipFace) return undefined

  const { description, sayings } = props.provider
  return {
    source,
    describeKey: sayings?.describeKey ?? description,
    labelKey: sayings?.labelKey,
    chip,
    panel:
      ChipPanel &&
      ((close) => (
        <SourceSlot parts={parts} where="sourceChipPanel">
          <ChipPanel {...chromeProps(parts, provider.openProvider)} close={close} />
        </SourceSlot>
      )),
    face:
      ChipFace &&
      ((open, label) => (
        <SourceSlot parts={parts} where="sourceChipFace" fallback={label}>
          <ChipFace open={open} label={label} />
        </SourceSlot>
      )),
  }
}

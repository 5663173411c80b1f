import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'

import { useScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'
import { scopeUp } from '#renderer/shell/frame/frameStore.ts'
import { useFrameState } from '#renderer/shell/frame/usePlace.ts'
import { pageOver, type Place } from '#shared/places/place.ts'

import { FrameBands } from '../bands/FrameBands.tsx'
import { RowOne } from '../bars/RowOne.tsx'
import { RowTwoEnd, RowTwoStart } from '../bars/RowTwo.tsx'
import { treeAlwaysOn } from '../bars/treeAlwaysOn.ts'
import type { FrameGiven, FrameParts, FrameScreens } from '../frameParts.ts'
import { useFrameKeys } from '../keyboard/useFrameKeys.ts'
import { usePanelFocus } from '../keyboard/usePanelFocus.ts'
import { TreeFor } from '../tree/TreeFor.tsx'
import { AGENTS_KEY, AgentsPlace, useAgentDialogFollowsPlace, useAgentsPlace } from './AgentsPlace.tsx'
import { DockedTree } from './DockedTree.tsx'
import { Frame } from './Frame.tsx'
import { framePanel } from './framePanel.tsx'
import { SourceSlot } from './SourceSlot.tsx'
import { slotProps } from './sourceSlots.tsx'
import { useWindowWidth } from './useWindowWidth.ts'
import { wayBackFrom } from './wayBackFrom.ts'

const NO_SCREENS: FrameScreens = {}

/** The frame around every screen. */
export function AppFrame({ parts, children }: { parts: FrameGiven; children: ReactNode }) {
  const folds = useScopeFolds(parts.organisation.tree)
  return (
    <FrameAtPlace parts={{ ...parts, folds, screens: parts.screens ?? NO_SCREENS }}>{children}</FrameAtPlace>
  )
}

/** The frame with what the place up asks of it. */
function FrameAtPlace({ parts, children }: { parts: FrameParts; children: ReactNode }) {
  const { frame, props, services } = parts
  const state = useFrameState(frame)
  useDrawnOnSourceWork(props.provider.onWork)
  // What shows at all depends on whether the window is as narrow as a phone.
  useWindowWidth()

  const { open, place, screen: facts } = state
  const at = scopeUp(state)
  const page = pageOver(place)
  useFrameKeys(parts, state)
  usePanelFocus(place.panel)
  useAgentsPlace(parts, page, at)
  useAgentDialogFollowsPlace(parts, placeKey(place))
  useExampleCommand(parts)

  const ofSource = props.provider.frame
  const Hold = !open && ofSource?.holding?.() ? ofSource.Hold : undefined
  const isBare = facts?.kind === 'home' && facts.bare === true
  const hasTree = (state.pinned || treeAlwaysOn(parts)) && !isBare && !Hold
  const slot = slotProps(parts)
  const panel = framePanel(place.panel, parts, facts, slot)

  return (
    <Frame
      rowOne={<RowOne parts={parts} state={state} at={at} />}
      rowTwoStart={
        <RowTwoStart
          parts={parts}
          facts={facts}
          at={at}
          pageUp={page !== undefined}
          back={wayBackFrom(parts, state)}
        />
      }
      rowTwoEnd={<RowTwoEnd parts={parts} at={at} page={page} />}
      band={<FrameBands parts={parts} facts={facts} />}
      tree={
        hasTree && (
          <DockedTree textSize={services.prefs.textSize}>
            <TreeFor parts={parts} at={at} page={page} />
          </DockedTree>
        )
      }
      panel={panel}
      panelName={panel ? place.panel : undefined}
      pageUp={page !== undefined}
      accented={props.provider.accent !== undefined}
    >
      {Hold ? (
        <SourceSlot parts={parts} where="sourceHold">
          <Hold {...slot} />
        </SourceSlot>
      ) : (
        children
      )}
      {page === AGENTS_KEY && !Hold && <AgentsPlace parts={parts} />}
      <ShortcutsPlace parts={parts} />
    </Frame>
  )
}

/** What tells one place from another while a dialog stands. */
function placeKey({ scope, page, id }: Place): string {
  return page === AGENTS_KEY ? AGENTS_KEY : JSON.stringify([scope, page, id])
}

function ShortcutsPlace({ parts }: { parts: FrameParts }) {
  const { bus } = parts.commands
  const [isOpen, setOpen] = useState(false)
  useEffect(() => bus.on(({ type }) => type === 'shortcuts' && setOpen(true)), [bus])
  const { Shortcuts } = parts.screens
  return isOpen && Shortcuts && <Shortcuts parts={parts} onClose={() => setOpen(false)} />
}

function useExampleCommand({ commands, props }: FrameParts): void {
  const { bus } = commands
  const visit = useEffectEvent(() => {
    const [first] = props.examples
    if (first && !props.visiting) props.onVisitExample(first)
  })
  useEffect(() => bus.on(({ type }) => type === 'example' && visit()), [bus])
}

function useDrawnOnSourceWork(onWork: FrameParts['props']['provider']['onWork']): void {
  const [, setMoves] = useState(0)
  useEffect(() => onWork?.(() => setMoves((moves) => moves + 1)), [onWork])
}

import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'

import { useScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'
import { useFrameState } from '#renderer/shell/frame/useFrameFacts.ts'
import {
  PlaceFacetsContext,
  PlaceListContext,
  PlaceReadingContext,
  PlaceTabContext,
} from '#renderer/shell/places/placeContexts.ts'
import { scopeOf, type Screen } from '#renderer/shell/places/screenOf.ts'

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
import { usePlaceChoices } from './usePlaceChoices.ts'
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
  const { agent, frame, nav, props, services } = parts
  const state = useFrameState(frame)
  useDrawnOnSourceWork(props.provider.onWork)
  // What shows at all depends on whether the window is as narrow as a phone.
  useWindowWidth()

  const screen = agent.screen ?? agent.screenNow()
  const facts = state.screen
  const at = facts?.path ?? nav.project?.path ?? nav.home
  const page = screen.page?.page
  useFrameKeys(parts, state)
  usePanelFocus(state.panel)
  useAgentsPlace(parts, page, at)
  useAgentDialogFollowsPlace(parts, placeKey(screen))
  useExampleCommand(parts)

  const { tabs, lists, facets, reading } = usePlaceChoices(parts, state, screen)
  const ofSource = props.provider.frame
  const Hold = !nav.project && ofSource?.holding?.() ? ofSource.Hold : undefined
  const isBare = facts?.kind === 'home' && facts.bare === true
  const hasTree = (state.pinned || treeAlwaysOn(parts, screen)) && !isBare && !Hold
  const slot = slotProps(parts)
  const panel = framePanel(state.panel, parts, facts, slot)

  return (
    <PlaceTabContext value={tabs}>
      <PlaceListContext value={lists}>
        <PlaceFacetsContext value={facets}>
          <PlaceReadingContext value={reading}>
            <Frame
              rowOne={<RowOne parts={parts} state={state} at={at} />}
              rowTwoStart={
                <RowTwoStart
                  parts={parts}
                  facts={facts}
                  at={at}
                  pageUp={page !== undefined}
                  back={wayBackFrom(parts, state, screen, at)}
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
              panelName={panel ? state.panel : undefined}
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
              {page === AGENTS_KEY && !Hold && <AgentsPlace parts={parts} at={at} />}
              <ShortcutsPlace parts={parts} />
            </Frame>
          </PlaceReadingContext>
        </PlaceFacetsContext>
      </PlaceListContext>
    </PlaceTabContext>
  )
}

/** What tells one place from another while a dialog stands. */
function placeKey(screen: Screen): string {
  const { page, open } = screen
  if (page?.page === AGENTS_KEY) return AGENTS_KEY
  return JSON.stringify([scopeOf(screen), page?.page, page?.id, page ? undefined : open?.view?.id])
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

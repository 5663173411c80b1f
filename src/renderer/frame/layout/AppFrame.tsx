import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react'

import { useClosesWithPlace } from '#renderer/kit/dialogs/useClosesWithPlace.ts'
import { draftHeld, watchDrafts } from '#renderer/kit/drafts/heldDrafts.ts'
import { formUp, onModals } from '#renderer/kit/keys/modalUp.ts'
import { PreviewBandContext } from '#renderer/kit/recordPage/previewBand.ts'
import { useFrame, useFrameStore, usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSlotProps } from '#renderer/shell/sources/useSourceScreens.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'
import { pageOver } from '#shared/places/place.ts'

import { FrameBands, WalkedBand } from '../bands/FrameBands.tsx'
import { RowOne } from '../bars/RowOne.tsx'
import { RowTwoEnd, RowTwoStart } from '../bars/RowTwo.tsx'
import { useFrameScreens } from '../frameScreens.ts'
import { useFrameKeys } from '../keyboard/useFrameKeys.ts'
import { useKeptFocus } from '../keyboard/useKeptFocus.ts'
import { usePanelFocus } from '../keyboard/usePanelFocus.ts'
import { Search } from '../search/Search.tsx'
import { treeAlwaysOn } from '../tree/treeAlwaysOn.ts'
import { TreeFor } from '../tree/TreeFor.tsx'
import { useWindowWidth } from '../tree/useWindowWidth.ts'
import { AGENTS_KEY, AgentsPlace, useAgentsPlace } from './AgentsPlace.tsx'
import { DockedTree } from './DockedTree.tsx'
import { Frame } from './Frame.tsx'
import { useFramePanel } from './useFramePanel.tsx'

const WALKED = <WalkedBand />

/** The frame around every screen. */
export function AppFrame({ children }: { children: ReactNode }) {
  const place = usePlace()
  const isScopeOpen = useFrame(useFrameStore(), 'open') !== undefined
  const { accent, kind } = useShell()
  const page = pageOver(place)
  useFrameKeys()
  usePanelFocus(place.panel)
  useKeptFocus()
  useAgentsPlace()

  const isHeld = useHeldBack(!isScopeOpen && kind.frame?.holding?.() === true)
  const Hold = isHeld ? kind.frame?.Hold : undefined
  const slot = useSlotProps()
  const panel = useFramePanel()

  return (
    <Frame
      rowOne={<RowOne />}
      rowTwoStart={<RowTwoStart />}
      rowTwoEnd={<RowTwoEnd />}
      band={<FrameBands />}
      tree={!Hold && <TreeBeside />}
      panel={panel}
      panelName={panel ? place.panel : undefined}
      pageUp={page !== undefined}
      accented={accent !== undefined}
    >
      {Hold ? (
        <ShellBoundary where="sourceHold">
          <Hold {...slot} />
        </ShellBoundary>
      ) : (
        <PreviewBandContext value={WALKED}>{children}</PreviewBandContext>
      )}
      {page === AGENTS_KEY && !Hold && <AgentsPlace />}
      {!Hold && <FramePage />}
      <SearchOver isHeld={Hold !== undefined} />
      <ShortcutsOver />
      <SnapshotOver />
    </Frame>
  )
}

/** A sign-in may end while somebody writes: their words stay up until they are done with them. */
function useHeldBack(isDue: boolean): boolean {
  // Asked only then: else the frame would be drawn again with the first letter of every draft.
  const isWriting = useSyncExternalStore(watchDrafts, () => isDue && draftHeld())
  // A dialog guards its words no more while its answer is under way, and needs them where that fails.
  const isAnswering = useSyncExternalStore(onModals, () => isDue && formUp())
  const [before, setBefore] = useState<'held' | 'leftUp' | undefined>(isDue ? 'held' : undefined)
  const isLeftUp = isWriting ? before !== 'held' : before === 'leftUp' && isAnswering
  const now = isDue ? (isLeftUp ? 'leftUp' : 'held') : undefined
  if (now !== before) setBefore(now)
  return now === 'held'
}

/** The scope tree, where the person has pinned it or the place shows it by itself. */
function TreeBeside() {
  const frame = useFrameStore()
  const parts = useParts()
  const isPinned = useFrame(frame, 'pinned')
  const facts = useFrame(frame, 'screen')
  const page = pageOver(usePlace())
  const at = useScopeUp()
  // What shows at all depends on whether the window is as narrow as a phone.
  useWindowWidth()

  const isBare = facts?.kind === 'home' && facts.bare === true
  if (isBare || !(isPinned || treeAlwaysOn(parts))) return null
  return (
    <DockedTree textSize={parts.services.prefs.textSize}>
      <TreeFor at={at} page={page} />
    </DockedTree>
  )
}

/** The page that stands the same over a home and over an open scope. */
function FramePage() {
  const { page } = usePlace()
  const { History, Preferences } = useFrameScreens()
  const Page = page === 'history' ? History : page === 'preferences' ? Preferences : undefined
  return (
    page &&
    Page && (
      <ShellBoundary key={page} where={page} isPage>
        <Page />
      </ShellBoundary>
    )
  )
}

/**
 * Its script comes with the frame: whoever presses the key goes on typing at once. While the work is held back, what
 * was read before is not to be found either.
 */
function SearchOver({ isHeld }: { readonly isHeld: boolean }) {
  const frame = useFrameStore()
  const isOpen = useFrame(frame, 'searching')
  useEffect(() => {
    if (isOpen && isHeld) frame.set({ searching: undefined })
  }, [frame, isOpen, isHeld])
  return isOpen && !isHeld && <Search onClose={() => frame.set({ searching: undefined })} />
}

function ShortcutsOver() {
  const { bus } = useParts().commands
  const [isOpen, setOpen] = useState(false)
  useEffect(() => bus.on(({ type }) => type === 'shortcuts' && setOpen(true)), [bus])
  const { Shortcuts } = useFrameScreens()
  return isOpen && <Shortcuts onClose={() => setOpen(false)} />
}

function SnapshotOver() {
  const { bus } = useParts().commands
  const opening = useFrame(useFrameStore(), 'opening')
  const scope = useScopeUp()
  const [isOpen, setOpen] = useState<boolean>()
  useEffect(() => bus.on(({ type }) => type === 'snapshot' && setOpen(true)), [bus])
  // Of another scope it is another dialog, which would open by itself.
  useClosesWithPlace(() => setOpen((was) => was && false))
  const { Snapshot } = useFrameScreens()
  return (
    isOpen !== undefined && (
      <Snapshot key={`${opening} ${scope}`} open={isOpen} onClose={() => setOpen(false)} />
    )
  )
}

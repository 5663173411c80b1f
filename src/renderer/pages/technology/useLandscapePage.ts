import { useEffect, useEffectEvent, useState } from 'react'

import { useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import type { DraftSurface } from '#renderer/kit/drafts/heldDrafts.ts'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { LANDSCAPE_COLOURS } from '#renderer/model/technology/landscapeColours.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { cardAt, cardOf } from './cards.ts'
import { useLandscapeShowing } from './chain/useLandscapeShowing.ts'
import type { AskedTechnology, LandscapeInputs, LandscapeParts } from './landscapeParts.ts'
import { useColouring } from './lens/useColouring.tsx'
import { useTechnologyReading } from './useTechnologyReading.ts'
import { useLandscapeWrites } from './writing/useLandscapeWrites.ts'

/** Gathers what the page of a technology landscape works with. */
export function useLandscapePage(
  inputs: LandscapeInputs,
): LandscapeParts & { readonly surface: DraftSurface } {
  const { view, readOnly, onSelect } = inputs
  const { indexed } = useScopeSession()
  const landscape = useTechnologyReading(view)
  const showing = useLandscapeShowing(landscape)
  const colouring = useColouring(landscape, showing.lens)
  const writing = useLandscapeWrites(landscape, inputs)
  const surface = useDraftSurface()
  const [recordUp, setRecordUp] = useState(false)
  const [readerFolded, foldReader] = useState(false)
  const [adding, ask] = useState<AskedTechnology>()
  useKeptLens(view.colourBy, showing.setLens)

  const isHeld = (id: string) => indexed().elements.has(id)
  const leaveRecord = (go: () => void) => leaveWithDrafts(go, { surface })
  const choose = (key?: string) =>
    leaveRecord(() => {
      setRecordUp(false)
      writing.edit(undefined)
      showing.select(key)
      const { kind, id } = cardAt(key ?? '')
      onSelect(kind !== 'group' && isHeld(id) ? id : undefined)
    })
  const parts: LandscapeParts = {
    ...inputs,
    landscape,
    showing,
    colouring,
    writing,
    isHeld,
    choose,
    press(key) {
      const { kind } = cardAt(key)
      const isTicked = kind === 'service' || kind === 'platform'
      if (writing.ticking !== undefined && isTicked) writing.toggle(writing.ticking, key)
      else choose(key === showing.selected ? undefined : key)
    },
    recordUp,
    showRecord: (up) => (up ? setRecordUp(true) : leaveRecord(() => setRecordUp(false))),
    readerFolded,
    foldReader,
    adding,
    ask: readOnly ? undefined : ask,
  }
  useAskedCard(parts)
  return { ...parts, surface }
}

/** A lens that the view keeps is on from the start, and whenever another one is kept. */
function useKeptLens(kept: string | undefined, setLens: LandscapeParts['showing']['setLens']): void {
  const [seen, setSeen] = useState<string>()
  if (seen === kept) return
  setSeen(kept)
  const lens = LANDSCAPE_COLOURS.find((each) => each === kept)
  if (lens) setLens(lens)
}

/** Follows what is selected from outside, where the landscape has a card for it. */
function useAskedCard(parts: LandscapeParts): void {
  const { asked, selectedId, landscape, showing, choose, showRecord, onAnswered } = parts
  const follow = useEffectEvent((id: string) => {
    const card = cardOf(landscape, id)
    if (card !== undefined) showing.select(card)
  })
  useEffect(() => {
    if (selectedId !== undefined) follow(selectedId)
  }, [selectedId])

  const bring = useEffectEvent(({ id, field }: NonNullable<typeof asked>) => {
    onAnswered()
    const card = cardOf(landscape, id)
    if (card === undefined) return
    choose(card)
    if (field !== undefined) showRecord(true)
  })
  useEffect(() => {
    if (asked) bring(asked)
  }, [asked])
}

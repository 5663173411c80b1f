import { useMemo } from 'react'

import type { FrameState } from '#renderer/shell/frame/frameStore.ts'
import type { PlaceFacets, PlaceList, PlaceReading, PlaceTab } from '#renderer/shell/places/placeContexts.ts'
import type { Screen } from '#renderer/shell/places/screenOf.ts'
import { given } from '#shared/given.ts'
import { diagramKind, viewPage } from '#shared/places/pages.ts'

import type { FrameParts } from '../frameParts.ts'

/** The page whose tab the place names: the page up, or that of the view. */
export function tabPageOf({ page, open }: Screen): string | undefined {
  return page?.page ?? (open?.view && viewPage(diagramKind(open.view.kind)))
}

/** What screens choose within their place. The frame holds it, and the place is read again after each choice. */
export function usePlaceChoices(parts: FrameParts, state: FrameState, screen: Screen) {
  const { frame, agent } = parts
  const { lookAgain, openSomewhere } = agent
  const tabPage = tabPageOf(screen)
  const pageUp = screen.page?.page
  const view = pageUp ? undefined : screen.open?.view?.id

  const tabs = useMemo<PlaceTab>(() => {
    const isTabPage = state.tabOf === tabPage
    return {
      ...given({
        tab: isTabPage ? state.tab : undefined,
        look: isTabPage ? state.look : undefined,
        record: state.record,
        recordOf: state.recordOf,
      }),
      choose(tab, of = tabPage) {
        // The look is one of the page that it was chosen on.
        const isOther = frame.get().tabOf !== of
        frame.set({ tab, tabOf: of, ...(isOther && { look: undefined }) })
        lookAgain()
      },
      chooseLook(look, of = tabPage) {
        const isOther = frame.get().tabOf !== of
        frame.set({ look, tabOf: of, ...(isOther && { tab: undefined }) })
        lookAgain()
      },
      chooseRecord(record, of) {
        frame.set({ record, recordOf: of })
        lookAgain()
      },
      chooseFor: (of, tab) => frame.set({ tab, tabOf: of }),
      go: (place) => openSomewhere(place),
    }
  }, [
    frame,
    lookAgain,
    openSomewhere,
    tabPage,
    state.tab,
    state.look,
    state.tabOf,
    state.record,
    state.recordOf,
  ])

  const lists = useMemo<PlaceList>(() => {
    const isListUp = pageUp !== undefined && state.listOf === pageUp
    return {
      ...(isListUp && given({ list: state.list, pick: state.pick })),
      choose(list, pick, of) {
        frame.set({ list: list || undefined, pick, listOf: of })
        lookAgain()
      },
    }
  }, [frame, lookAgain, pageUp, state.list, state.pick, state.listOf])

  const facets = useMemo<PlaceFacets>(
    () => ({
      of(viewId) {
        if (state.facets?.of !== viewId) return undefined
        const { of: _of, ...held } = state.facets
        return held
      },
      choose(viewId, chosen) {
        frame.set({ facets: { ...chosen, of: viewId } })
        lookAgain()
      },
    }),
    [frame, lookAgain, state.facets],
  )

  const reading = useMemo<PlaceReading>(() => {
    const isRead = view !== undefined && state.readingOf === view
    return {
      reading: isRead ? given({ colour: state.colour, day: state.day }) : {},
      choose({ colour, day }) {
        frame.set({ colour, day, readingOf: view })
        lookAgain()
      },
    }
  }, [frame, lookAgain, view, state.colour, state.day, state.readingOf])

  return { tabs, lists, facets, reading }
}

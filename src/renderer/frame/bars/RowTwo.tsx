/*
 * Draws the two ends of the second row. RowTwoStart has the home, the way back and, where
 * something else stands over a home, that home's views with a press for a new one. RowTwoEnd has
 * the places to go to, and folds those of the scope that find no room into a menu, which also
 * holds the organisation's and further places. The tabs and the menu move through moves.go, while
 * a new view is made through the organisation's open or the home's onNewView.
 */
import { useState } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { isSheetReading } from '#renderer/records/scopeTree/outlineBoards.ts'
import type { HomeFacts } from '#renderer/shell/frame/screenFacts.ts'
import { useFrame, useFrameStore, usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import {
  MORE_PLACES,
  ORGANISATION_PLACES,
  type PlaceEntry,
  SCOPE_PLACES,
} from '#renderer/shell/places/placeTables.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { diagramKind, viewPage } from '#shared/places/pages.ts'
import { pageOver } from '#shared/places/place.ts'

import { useFrameScreens } from '../frameScreens.ts'
import { placeFrom } from '../tree/placeFrom.ts'
import { showsPlace } from '../tree/showsPlace.ts'
import { PlaceTab } from './PlaceTab.tsx'
import { useRowFold } from './useRowFold.ts'
import { useWayBack } from './useWayBack.ts'

export function RowTwoStart() {
  const { t } = useStrings()
  const frame = useFrameStore()
  const facts = useFrame(frame, 'screen')
  const isScopeOpen = useFrame(frame, 'open') !== undefined
  const place = usePlace()
  // True only with no scope open and no page over the home. It marks the home's tab as current and
  // keeps HomeViews out of the row.
  const isHomeUp = !isScopeOpen && !pageOver(place)
  const at = useScopeUp()
  const { moves } = useParts()
  return (
    <>
      <PlaceTab
        current={isHomeUp}
        dataGuide="shell.home"
        onPress={() => moves.go({ scope: at, page: 'home' })}
      >
        {t('frame.home')}
      </PlaceTab>
      <WayBackTab />
      {facts?.kind === 'home' && !isHomeUp && <HomeViews facts={facts} />}
    </>
  )
}

function WayBackTab() {
  const { t } = useStrings()
  const { moves } = useParts()
  const isPageUp = pageOver(usePlace()) !== undefined
  const back = useWayBack()
  // Under a page the row lists the views of its scope, each once.
  if (!back || (isPageUp && back.in === undefined)) return null
  const { name, to } = back
  // Becomes the tab's title and aria-label, so a scope is told there while the tab itself shows
  // the bare name.
  const said =
    back.in === undefined ? t('frame.lastView', { name }) : t('frame.lastViewIn', { name, scope: back.in })
  return (
    <PlaceTab
      current={false}
      className="kit-way-back"
      title={said}
      dataGuide="shell.wayBack"
      onPress={() => moves.go(to)}
    >
      ‹ {name}
    </PlaceTab>
  )
}

/** The views of the home under a page that stands over it. */
function HomeViews({ facts }: { facts: HomeFacts }) {
  const { moves } = useParts()
  const { path: scope, views = [], onNewView } = facts
  // Leaves out containers, and readings of a sheet, which are judged against the whole list; so
  // the full views must be passed, not the filtered ones.
  const isTab = (view: StoredDiagram) => view.kind !== 'container' && !isSheetReading(view, views)
  return (
    <>
      <div className="kit-home-views">
        {views.filter(isTab).map(({ id, name, kind }) => (
          <PlaceTab
            key={id}
            current={false}
            onPress={() => moves.go({ scope, page: viewPage(diagramKind(kind)), id })}
          >
            {name}
          </PlaceTab>
        ))}
      </div>
      {onNewView && <HomeNewView at={scope} onLandscape={onNewView} />}
    </>
  )
}

interface HomeNewViewProps {
  readonly at: string
  readonly onLandscape: () => void
}

function HomeNewView({ at, onLandscape }: HomeNewViewProps) {
  const { t } = useStrings()
  const [open, setOpen] = useState(false)
  const { drawingOrigin } = useShell()
  const { open: make } = useParts().organisation
  const { NewView } = useFrameScreens()
  // Stands after the last hook, as React needs the same hooks on every drawing. Without a way to
  // make views there is no press.
  if (!make) return null

  // Closes the dialog before the act, so that it is not left open over what the act leads to.
  const closing = (act: () => void) => {
    setOpen(false)
    act()
  }
  return (
    <>
      <IconButton
        size="small"
        label={t('frame.newView')}
        data-guide="shell.newView"
        onClick={() => setOpen(true)}
      >
        <AddIcon />
      </IconButton>
      <NewView
        open={open}
        canDraw={drawingOrigin?.() !== undefined}
        onMake={(kind) =>
          closing(() => (kind === 'landscape' ? onLandscape() : make(at, { page: 'make', kind })))
        }
        onMakeDrawing={(name) => closing(() => make(at, { page: 'make', kind: 'drawing', name }))}
        onClose={() => setOpen(false)}
      />
    </>
  )
}

export function RowTwoEnd() {
  const { t } = useStrings()
  const { frame, moves, services } = useParts()
  const { textSize, language } = services.prefs
  const at = useScopeUp()
  const page = pageOver(usePlace())
  const { folded, anchor } = useRowFold(SCOPE_PLACES.length, [textSize, language].join())
  // Folds from the end: of five places with folded 2, the first three stay and the other two head
  // the menu.
  const shown = SCOPE_PLACES.slice(0, SCOPE_PLACES.length - folded)
  // Empty groups are dropped first, so the dividing line put before each group but the first never
  // stands at the top or doubled.
  const menu = [SCOPE_PLACES.slice(shown.length), ORGANISATION_PLACES, MORE_PLACES].filter(
    (places) => places.length > 0,
  )

  const isUp = (place: PlaceEntry) => showsPlace(place, page)
  // Reads the frame at the press and not at the drawing, so whether a scope is open is judged by
  // what holds at that moment.
  const goTo = (scope: string, { page: asked }: PlaceEntry) =>
    moves.go(placeFrom(frame.get().open !== undefined, at, { scope, page: asked }))
  // Organisation places lead to the root whatever scope the person is at; the rest keep to that
  // scope. The match is by identity, which holds as the menu's groups keep the tables' own
  // entries.
  const scopeOf = (place: PlaceEntry) => (ORGANISATION_PLACES.includes(place) ? ROOT_SCOPE : at)
  const lines = menu.flatMap((places, index): MenuEntry[] => [
    ...(index > 0 ? [{ line: true } as const] : []),
    ...places.map((place) => ({
      label: t(place.label),
      checked: isUp(place),
      onSelect: () => goTo(scopeOf(place), place),
    })),
  ])
  // Looks only among the menu's places, so that one folded away still shows as current, through
  // the button's label.
  const up = menu.flat().find(isUp)
  return (
    <>
      <span hidden ref={anchor} data-places-left={shown.length > 0 || undefined} />
      <div className="kit-places">
        {shown.map((place) => (
          <PlaceTab key={place.page} current={isUp(place)} onPress={() => goTo(at, place)}>
            {t(place.label)}
          </PlaceTab>
        ))}
        <MenuButton
          variant="quiet"
          label={up ? t('frame.moreOn', { place: t(up.label) }) : t('frame.more')}
          current={up !== undefined}
          data-guide="shell.places"
          items={lines}
        />
      </div>
    </>
  )
}

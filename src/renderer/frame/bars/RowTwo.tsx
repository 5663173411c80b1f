import { useState } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { isSheetReading } from '#renderer/records/scopeTree/outlineBoards.ts'
import type { HomeFacts, ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'
import {
  MORE_PLACES,
  ORGANISATION_PLACES,
  type PlaceEntry,
  SCOPE_PLACES,
} from '#renderer/shell/places/placeTables.ts'
import type { WayBack } from '#renderer/shell/places/wayBack.ts'
import { diagramKind, pageRow, viewPage } from '#shared/places/pages.ts'

import type { FrameParts } from '../frameParts.ts'
import { placesThere } from '../notYet.ts'
import { placeFrom } from './placeFrom.ts'
import { PlaceTab } from './PlaceTab.tsx'
import { showsPlace } from './showsPlace.ts'
import { useRowFold } from './useRowFold.ts'

interface RowTwoStartProps {
  readonly parts: FrameParts
  readonly facts: ScreenFacts | undefined
  readonly at: string
  readonly pageUp: boolean
  readonly back: WayBack | undefined
}

export function RowTwoStart({ parts, facts, at, pageUp, back }: RowTwoStartProps) {
  const { t } = useStrings()
  const { frame, moves } = parts
  const isHomeUp = !frame.get().open && !pageUp
  return (
    <>
      <PlaceTab
        current={isHomeUp}
        dataGuide="shell.home"
        onPress={() => moves.go({ scope: at, page: 'home' })}
      >
        {t('frame.home')}
      </PlaceTab>
      {back && <WayBackTab back={back} onPress={() => moves.go(back.to)} />}
      {facts?.kind === 'home' && !isHomeUp && <HomeViews parts={parts} facts={facts} />}
    </>
  )
}

function WayBackTab({ back, onPress }: { back: WayBack; onPress: () => void }) {
  const { t } = useStrings()
  const { name } = back
  const said =
    back.in === undefined ? t('frame.lastView', { name }) : t('frame.lastViewIn', { name, scope: back.in })
  return (
    <PlaceTab
      current={false}
      className="kit-way-back"
      title={said}
      dataGuide="shell.wayBack"
      onPress={onPress}
    >
      ‹ {name}
    </PlaceTab>
  )
}

/** The views of the home under a page that stands over it. */
function HomeViews({ parts, facts }: { parts: FrameParts; facts: HomeFacts }) {
  const { path: scope, views = [], onNewView } = facts
  const isTab = (view: StoredDiagram) => view.kind !== 'container' && !isSheetReading(view, views)
  return (
    <>
      <div className="kit-home-views">
        {views.filter(isTab).map(({ id, name, kind }) => (
          <PlaceTab
            key={id}
            current={false}
            onPress={() => parts.moves.go({ scope, page: viewPage(diagramKind(kind)), id })}
          >
            {name}
          </PlaceTab>
        ))}
      </div>
      {onNewView && <HomeNewView parts={parts} at={scope} onLandscape={onNewView} />}
    </>
  )
}

interface HomeNewViewProps {
  readonly parts: FrameParts
  readonly at: string
  readonly onLandscape: () => void
}

function HomeNewView({ parts, at, onLandscape }: HomeNewViewProps) {
  const { t } = useStrings()
  const [open, setOpen] = useState(false)
  const { organisation, props, screens } = parts
  const make = organisation.open
  if (!screens.NewView || !make) return null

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
      <screens.NewView
        open={open}
        canDraw={props.provider.drawingOrigin?.() !== undefined}
        onMake={(kind) =>
          closing(() => (kind === 'landscape' ? onLandscape() : make(at, { page: 'make', kind })))
        }
        onMakeDrawing={(name) => closing(() => make(at, { page: 'make', kind: 'drawing', name }))}
        onClose={() => setOpen(false)}
      />
    </>
  )
}

interface RowTwoEndProps {
  readonly parts: FrameParts
  readonly at: string
  /** The page that is up. */
  readonly page: string | undefined
}

export function RowTwoEnd({ parts, at, page }: RowTwoEndProps) {
  const { t } = useStrings()
  const { textSize, language } = parts.services.prefs
  const ofScope = placesThere(parts, SCOPE_PLACES)
  const { folded, anchor } = useRowFold(ofScope.length, [textSize, language].join())
  const shown = ofScope.slice(0, ofScope.length - folded)
  const menu = [ofScope.slice(shown.length), ORGANISATION_PLACES, MORE_PLACES]
    .map((places) => placesThere(parts, places))
    .filter((places) => places.length > 0)

  const isUp = (place: PlaceEntry) => showsPlace(place, page)
  const goTo = (scope: string, { page: asked }: PlaceEntry) =>
    parts.moves.go(placeFrom(parts.frame.get().open !== undefined, at, { scope, page: asked }))
  const scopeOf = (place: PlaceEntry) =>
    ofScope.includes(place) || (MORE_PLACES.includes(place) && pageRow(place.page).on === 'home')
      ? at
      : ROOT_SCOPE
  const lines = menu.flatMap((places, index): MenuEntry[] => [
    ...(index > 0 ? [{ line: true } as const] : []),
    ...places.map((place) => ({
      label: t(place.label),
      checked: isUp(place),
      onSelect: () => goTo(scopeOf(place), place),
    })),
  ])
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
        {lines.length > 0 && (
          <MenuButton
            variant="quiet"
            label={up ? t('frame.moreOn', { place: t(up.label) }) : t('frame.more')}
            current={up !== undefined}
            data-guide="shell.places"
            items={lines}
          />
        )}
      </div>
    </>
  )
}

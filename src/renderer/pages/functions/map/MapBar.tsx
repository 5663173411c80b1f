import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { ViewBar } from '#renderer/kit/viewBar/ViewBar.tsx'
import { ViewBarButton, ViewBarLabelled } from '#renderer/kit/viewBar/viewBarItems.tsx'
import { useOpenView } from '#renderer/session/useOpenView.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { DayPress } from '../sheet/DayPress.tsx'
import { ReadingSwitch } from '../sheet/ReadingSwitch.tsx'
import { useMapParts } from './mapParts.ts'
import type { MapLevel } from './useMapRows.ts'

const LEVELS: readonly MapLevel[] = [1, 2, 3]

interface MapBarProps {
  readonly hasCoverage: boolean
  readonly onExport: () => void
  readonly onDraws: () => void
}

/** How a map is read, and what can be done to it. */
export function MapBar({ hasCoverage, onExport, onDraws }: MapBarProps) {
  const { t } = useStrings()
  const { functions, map, mayChange, index, more, onNewMap, onSheet, records, time } = useMapParts()
  const { allApplications, chooseLevel, counts, filter, level, query, seek, setAllApplications, setFilter } =
    functions
  const hasApplications = functions.reading.columns.length > 0 || index.register().length > 0
  const acts: readonly MenuEntry[] = [
    ...(mayChange && onNewMap ? [{ label: t('map.newMap'), onSelect: onNewMap }] : []),
    ...(mayChange ? [{ label: t('map.draws'), onSelect: onDraws }] : []),
    ...(hasCoverage && hasApplications
      ? [
          {
            label: t(allApplications ? 'map.columnsUsed' : 'map.columnsAll'),
            onSelect: () => setAllApplications(!allApplications),
          },
        ]
      : []),
  ]
  return (
    <ViewBar
      label={map.name}
      reading={
        <>
          {onSheet && (
            <ReadingSwitch
              value="coverage"
              mayCover
              data-guide="map.reading"
              onChange={(next) => (next === 'coverage' ? undefined : onSheet(next))}
            />
          )}
          <OtherMaps />
        </>
      }
      show={
        hasCoverage && (
          <>
            <Segmented
              quiet
              label={t('map.filter')}
              data-guide="map.filter"
              value={filter}
              options={[
                { value: 'all', label: t('map.filterAll', { count: counts.all }) },
                { value: 'gaps', label: t('map.filterGaps', { count: counts.gaps }) },
                { value: 'overlaps', label: t('map.filterOverlaps', { count: counts.overlaps }) },
              ]}
              onChange={setFilter}
            />
            {filter === 'all' && (
              <ViewBarLabelled label={t('map.levels')}>
                <Segmented
                  quiet
                  label={t('map.levels')}
                  data-guide="map.levels"
                  value={String(level)}
                  options={LEVELS.map((each) => ({ value: String(each), label: String(each) }))}
                  onChange={(next) => chooseLevel(Number(next) as MapLevel)}
                />
              </ViewBarLabelled>
            )}
          </>
        )
      }
      day={<DayPress records={records} day={time.day} data-guide="map.day" onChange={time.chooseDay} />}
      find={
        <ViewBarButton
          on={query !== undefined}
          aria-pressed={query !== undefined}
          onClick={() => seek(query === undefined ? '' : undefined)}
        >
          {t('sheet.findWord')}
        </ViewBarButton>
      }
      exportAs={<ViewBarButton onClick={onExport}>{t('map.export')}</ViewBarButton>}
      more={<MoreMenu label={t('map.more')} items={[...acts, { line: true }, ...more]} />}
    />
  )
}

/** The way to the other maps of the scope, which have no tabs beside a sheet. */
function OtherMaps() {
  const { t } = useStrings()
  const { map, maps } = useMapParts()
  const openView = useOpenView(useScopeSession())
  if (maps.length < 2) return null
  return (
    <MenuButton
      variant="quiet"
      size="small"
      label={map.name}
      menuLabel={t('sheet.reading.maps')}
      items={maps.map(({ id, name }) => ({
        label: name,
        checked: id === map.id,
        radio: true,
        onSelect: () => openView(id),
      }))}
    />
  )
}

/*
 * Draws the units as columns side by side and lays the interfaces over them as paths. Once the
 * columns are laid out, useRoutes measures their boxes inside the stage and passes them to
 * routesOver, which turns the lines into points for LinePaths. The look, meaning which lines are
 * drawn and whether nobody's column is there, belongs to the parent, and the controls here pass a
 * new one up through onLook. The chosen pair comes from useConway and decides which lines are
 * picked and which cards are marked.
 */
import { type CSSProperties, useEffect, useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { ConwayLine } from '#renderer/model/organisation/conwayLines.ts'
import type { ConwayMap } from '#renderer/model/organisation/conwayMap.ts'
import { plural } from '#shared/words/translate.ts'

import type { Chosen } from '../chosenOnMap.ts'
import { useConway } from '../conwayParts.ts'
import { linesOfPair } from '../onMap.ts'
import { lanePath, laneRoom, TRACKS } from './lanePath.ts'
import { type ColumnLine, lanes } from './lanes.ts'
import { LinePaths } from './LinePaths.tsx'
import { UnitColumn } from './UnitColumn.tsx'
import { type DrawnBoxes, type Route, useRoutes } from './useRoutes.ts'

const SHOWN = { all: 'conway.showAll', unsaid: 'conway.showUnsaid' } as const

type Shown = keyof typeof SHOWN

export interface LinesLook {
  readonly which: Shown
  /** What nobody owns has a column too. */
  readonly unowned: boolean
}

interface ConwayLinesProps {
  readonly look: LinesLook
  readonly onLook: (look: LinesLook) => void
}

/** The units side by side with what they own, and over them every interface from one to another. */
export function ConwayLines({ look, onLook }: ConwayLinesProps) {
  const { t } = useStrings()
  const { chosen, map } = useConway()
  // State rather than a ref, so that the arrival of the element renders again and the effects that
  // measure and scroll get it.
  const [stage, setStage] = useState<HTMLElement | null>(null)
  // Must stay the same while map and look do: useRoutes measures again for each new routesOver and
  // sets its routes, so a fresh function on every render would go round without end.
  const drawn = useMemo(() => drawnLines(map, look), [map, look])
  const routes = useRoutes(stage, drawn.routesOver)
  const picked = useMemo(
    () => (chosen.kind === 'pair' ? linesOfPair(map, chosen.a, chosen.b) : []),
    [map, chosen],
  )
  const marked = new Set(picked.flatMap(({ flow }) => [flow.sourceId, flow.targetId]))
  usePairInSight(stage, chosen)
  return (
    <div data-guide="conway.lines">
      <div className="conway__tools">
        <MenuButton
          label={t('conway.show', { what: t(SHOWN[look.which]) })}
          menuLabel={t('conway.showLabel')}
          data-guide="conway.show"
          items={(['all', 'unsaid'] as const).map((which) => ({
            label: t(SHOWN[which]),
            checked: which === look.which,
            radio: true,
            onSelect: () => onLook({ ...look, which }),
          }))}
        />
      </div>
      <div className="conway__wide">
        <div
          ref={setStage}
          className="conway__columns"
          style={{ '--lanes': `${laneRoom(drawn.lanes)}px` } as CSSProperties}
        >
          {drawn.columns.map((unitId) => (
            <UnitColumn key={unitId ?? ''} unitId={unitId} marked={marked} />
          ))}
          <LinePaths routes={routes} picked={new Set(picked)} />
        </div>
      </div>
      <Ownerless look={look} onLook={onLook} />
      <LinesKey unowned={look.unowned} />
    </div>
  )
}

/** A pair that is chosen beside the map may lie outside the part of it that is seen. */
function usePairInSight(stage: HTMLElement | null, chosen: Chosen): void {
  // Taken out as plain ids, so that the effect runs when an end changes and not when chosen is
  // merely a new object.
  const [a, b] = chosen.kind === 'pair' ? [chosen.a, chosen.b] : []
  useEffect(() => {
    const seen = stage?.parentElement?.getBoundingClientRect()
    if (!stage || !seen) return
    // Nobody's column carries no element id, and the check for undefined keeps it from matching an
    // end that is absent.
    const ends = [...stage.querySelectorAll<HTMLElement>('.conway__column')].filter(
      ({ dataset: { elementId } }) => elementId !== undefined && (elementId === a || elementId === b),
    )
    const isInSight = ends.some((end) => {
      const { left, right } = end.getBoundingClientRect()
      return left >= seen.left && right <= seen.right
    })
    if (isInSight) return
    // Backwards, so that the column that stands first is scrolled to last and stays in sight when
    // both do not fit.
    for (const end of ends.toReversed()) end.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  }, [stage, a, b])
}

function drawnLines({ groups, lines }: ConwayMap, { which, unowned }: LinesLook) {
  const columns = groups.map(({ unitId }) => unitId).filter((unitId) => unowned || unitId !== undefined)
  // A column's place is its index here. The columns are rendered in this same order, so a place
  // also finds the measured box in boxes.columns.
  const places = new Map(columns.map((unitId, place) => [unitId, place]))
  // An unowned line that starts and ends in the same column has no gap to cross, and is left out
  // even when nobody's column is shown.
  const isDrawn = ({ status, from, to }: ConwayLine) =>
    status === 'undeclared' ||
    (status === 'declared' && which === 'all') ||
    (status === 'unowned' && unowned && from !== to)
  const drawn = lines.filter(isDrawn).flatMap((line): (ColumnLine & { line: ConwayLine })[] => {
    const [from, to] = [places.get(line.from), places.get(line.to)]
    return from === undefined || to === undefined ? [] : [{ key: line.flow.id, from, to, line }]
  })
  // Only lines that pass another column get a lane. The count sets the room above the columns: two
  // lanes take 6 + 2 × 7 + 10 = 30 pixels, with their lines at 6 and 13.
  const { laneOf, count } = lanes(drawn)

  const routesOver = (boxes: DrawnBoxes): readonly Route[] => {
    const tracks = new Map<number, number>()
    return drawn.flatMap(({ key, from, to, line }) => {
      const source = boxes.cards.get(line.flow.sourceId)
      const target = boxes.cards.get(line.flow.targetId)
      const [sourceColumn, targetColumn] = [boxes.columns[from], boxes.columns[to]]
      if (!source || !target || !sourceColumn || !targetColumn) return []
      // Both directions between two neighbours share a gap, so 2 to 3 and 3 to 2 count under 2.
      // Tracks 0 to 5 lie 8 to 33 pixels beside the column, and a seventh line starts again at
      // track 0.
      const gutter = Math.min(from, to)
      const track = tracks.get(gutter) ?? 0
      tracks.set(gutter, (track + 1) % TRACKS)
      const points = lanePath(
        { source, target, sourceColumn, targetColumn },
        { lane: laneOf.get(key), track },
      )
      return [{ line, points }]
    })
  }
  return { columns, lanes: count, routesOver }
}

/** How much nobody owns, and the press that draws it. */
function Ownerless({ look, onLook }: ConwayLinesProps) {
  const { t } = useStrings()
  const { map, sum } = useConway()
  if (sum.noOwner === 0) return null
  const lines = map.lines.filter(({ status }) => status === 'unowned').length
  return (
    <p className="conway__strip">
      {plural(t, { one: 'conway.stripApps.one', other: 'conway.stripApps.other' }, sum.noOwner)}{' '}
      {!look.unowned && plural(t, { one: 'conway.stripLines.one', other: 'conway.stripLines.other' }, lines)}{' '}
      <Button
        size="small"
        data-guide="conway.showUnowned"
        onClick={() => onLook({ ...look, unowned: !look.unowned })}
      >
        {t(look.unowned ? 'conway.hideTheirLines' : 'conway.showTheirLines')}
      </Button>
    </p>
  )
}

function LinesKey({ unowned }: { readonly unowned: boolean }) {
  const { t } = useStrings()
  return (
    <div className="conway__key">
      <p>
        <span>
          <i data-status="undeclared" /> {t('conway.keyHeavy')}
        </span>
        <span>
          <i /> {t('conway.keyThin')}
        </span>
        {unowned && (
          <span>
            <i data-status="unowned" /> {t('conway.keyDotted')}
          </span>
        )}
        <span data-sheet-add="">{t('conway.keyPress')}</span>
      </p>
    </div>
  )
}

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { ColourMenu } from '#renderer/kit/viewBar/ColourMenu.tsx'
import { ViewBar } from '#renderer/kit/viewBar/ViewBar.tsx'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'

import { DayPress } from './DayPress.tsx'
import { ReadingSwitch } from './ReadingSwitch.tsx'
import { useSheetParts } from './sheetParts.ts'
import { lensesFor, lensWord } from './state/useLens.ts'

interface SheetTopBarProps {
  /** What this page offers before what can be done to any view. */
  readonly acts: readonly MenuEntry[]
  /** It stands at the top of the window. */
  readonly windowBar: boolean
}

/** How a sheet is read, and what can be done to it. */
export function SheetTopBar({ acts, windowBar }: SheetTopBarProps) {
  const { t } = useStrings()
  const {
    author,
    finder,
    laidOut,
    more,
    onCoverage,
    place,
    reading,
    records,
    scales,
    selection,
    setOnly,
    sheet,
  } = useSheetParts()
  const { tab, chooseTab, chooseColour } = place
  const isNames = tab === 'names'
  return (
    <ViewBar
      label={t('sheet.page')}
      windowBar={windowBar}
      reading={
        <>
          <ReadingSwitch
            value={isNames ? 'names' : 'poster'}
            mayCover={onCoverage !== undefined}
            data-guide="sheet.reading"
            onChange={(next) => (next === 'coverage' ? onCoverage?.() : chooseTab(next))}
          />
          {!isNames && author && <PostureSwitch />}
        </>
      }
      show={
        <>
          {isNames && laidOut.journey && (
            <ViewBarButton
              on={selection.journeyOpen}
              aria-pressed={selection.journeyOpen}
              onClick={() => selection.setJourneyOpen(!selection.journeyOpen)}
            >
              {t('sheet.journey')}
            </ViewBarButton>
          )}
          {isNames && sheet.showActors !== false && (
            <ViewBarButton
              on={selection.railOpen}
              aria-pressed={selection.railOpen}
              onClick={() => selection.setRailOpen(!selection.railOpen)}
            >
              {t('sheet.stakeholders')}
            </ViewBarButton>
          )}
        </>
      }
      colour={
        <ColourMenu
          questions={lensesFor(scales).map((lens) => ({ id: lens, label: lensWord(lens, scales, t) }))}
          value={reading.lens}
          data-guide="sheet.showResponsible"
          onChange={(lens = 'none') => {
            setOnly(undefined)
            chooseColour(lens)
          }}
        />
      }
      day={<DayPress records={records} day={place.day} data-guide="sheet.day" onChange={place.chooseDay} />}
      find={
        <ViewBarButton
          on={finder.query !== undefined}
          aria-pressed={finder.query !== undefined}
          onClick={finder.query === undefined ? finder.open : finder.close}
        >
          {t('sheet.findWord')}
        </ViewBarButton>
      }
      more={
        <MoreMenu
          label={t('sheet.more')}
          items={acts.length > 0 ? [...acts, { line: true }, ...more] : more}
        />
      }
    />
  )
}

function PostureSwitch() {
  const { t } = useStrings()
  const { tab, chooseTab } = useSheetParts().place
  return (
    <Segmented
      quiet
      label={t('sheet.poster.posture')}
      data-guide="sheet.posture"
      value={tab === 'design' ? 'design' : 'poster'}
      options={[
        { value: 'poster', label: t('sheet.poster.read') },
        { value: 'design', label: t('sheet.poster.design') },
      ]}
      onChange={chooseTab}
    />
  )
}

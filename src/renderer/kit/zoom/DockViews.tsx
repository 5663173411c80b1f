/*
 * Draws the switches for grid and map twice, as buttons side by side and as entries of one menu.
 * Both forms are in the document together and nothing here picks one, so that falls to the styles.
 * Both call the same callbacks, and the state shown is the one passed in.
 */
import { memo } from 'react'

import { Button } from '../buttons/Button.tsx'
import { useStrings } from '../language/useStrings.ts'
import { MenuButton } from '../surfaces/MenuButton.tsx'
import { MoreMenu } from '../surfaces/MoreMenu.tsx'

export interface DockToggle {
  readonly on: boolean
  readonly onToggle: () => void
  /** As this platform writes them. */
  readonly keys?: string
  /** The name by which the learning guide finds it. */
  readonly guide?: string
}

/**
 * The menu form of a switch. A `DockToggle` is turned into one for the narrow menu and loses its
 * `keys` and `guide` there.
 */
export interface DockItem {
  readonly label: string
  readonly checked: boolean
  readonly onSelect: () => void
}

export interface DockViewsProps {
  readonly grid?: DockToggle | undefined
  /** Where the grid has more than one choice. */
  readonly gridItems?: readonly DockItem[] | undefined
  readonly map?: DockToggle | undefined
}

/** What a canvas may show besides its content; in a narrow canvas all of it lies behind one button. */
export const DockViews = memo(function DockViews({ grid, gridItems, map }: DockViewsProps) {
  const { t } = useStrings()
  // Leaves before the dividing rule is drawn, or a dock without views would end in a lone line.
  if (!grid && !gridItems && !map) return null

  // Answers a list of one or none, so that an absent switch simply adds nothing when spread.
  const itemOf = (label: string, toggle: DockToggle | undefined): DockItem[] =>
    toggle ? [{ label, checked: toggle.on, onSelect: toggle.onToggle }] : []
  // `gridItems` take the place of `grid` where both are given, here as in the wide form. Three of
  // them and a map make four entries.
  const all = [...(gridItems ?? itemOf(t('kit.dock.grid'), grid)), ...itemOf(t('kit.dock.map'), map)]
  return (
    <>
      <span className="kit-dock__rule" />
      <span className="kit-dock__wide">
        {gridItems ? (
          <MenuButton variant="quiet" size="small" label={t('kit.dock.grid')} items={gridItems} />
        ) : (
          grid && <Toggle {...grid} label={t('kit.dock.grid')} />
        )}
        {map && <Toggle {...map} label={t('kit.dock.map')} hint={t('kit.dock.mapHint')} />}
      </span>
      <span className="kit-dock__narrow">
        <MoreMenu size="small" label={t('kit.dock.more')} items={all} />
      </span>
    </>
  )
})

interface ToggleProps extends DockToggle {
  readonly label: string
  readonly hint?: string
}

/**
 * Without a hint the tip repeats the label. With keys it becomes, say, "Grid (G)". An undefined
 * `guide` leaves the attribute off.
 */
function Toggle({ label, hint = label, on, onToggle, keys, guide }: ToggleProps) {
  return (
    <Button
      variant="quiet"
      size="small"
      aria-pressed={on}
      title={keys ? `${hint} (${keys})` : hint}
      data-guide={guide}
      onClick={onToggle}
    >
      {label}
    </Button>
  )
}

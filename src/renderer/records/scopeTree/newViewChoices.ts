import type { MenuAct } from '#renderer/kit/surfaces/menuEntries.ts'
import type { Translate } from '#shared/words/interpolate.ts'

const MADE = {
  sheet: 'org.newBoardSheet',
  map: 'org.newBoardMap',
  technology: 'org.newBoardTechnology',
  drawing: 'org.newBoardDrawing',
  chart: 'org.newBoardChart',
  conway: 'org.newBoardConway',
} as const

/** The kinds of view that open where they are made. */
export type MadeView = keyof typeof MADE

/** The views that a menu offers to make. A landscape is asked about first; what cannot be made here is left out. */
export function newViewChoices(
  s: Translate,
  onLandscape: (() => void) | undefined,
  onMake: ((kind: MadeView) => void) | undefined,
  { canDraw }: { readonly canDraw: boolean },
): MenuAct[] {
  return [
    ...(onLandscape ? [{ label: s('org.newBoardLandscape'), onSelect: onLandscape }] : []),
    ...(onMake
      ? Object.entries(MADE).map(([kind, label]) => ({
          label: s(label),
          onSelect: () => onMake(kind as MadeView),
          ...(kind === 'drawing' && !canDraw && { detail: s('newView.drawingLineNoEditor') }),
        }))
      : []),
  ]
}

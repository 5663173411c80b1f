import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListMore } from '#renderer/kit/list/ListMore.tsx'

import { CHAINS_ALL, CHAINS_FIRST, CHAINS_MORE, type ChainWindow } from '../stages/mapWindow.ts'

interface MapWindowBarProps {
  readonly window: ChainWindow
  /** How many chains the person wants to see. */
  readonly kept: number
  /** How many observations nobody has asked about. */
  readonly loose: number
  readonly hasBelow: boolean
  readonly onKeep: (limit: number) => void
}

/** Says how much of the analysis the map draws, and leads to the rest. */
export function MapWindowBar({ window, kept, loose, hasBelow, onKeep }: MapWindowBarProps) {
  const { t } = useStrings()
  const { shownChains: shown, totalChains: total } = window
  if (total === 0) return null

  const all = (
    <Button size="small" onClick={() => onKeep(CHAINS_ALL)}>
      {t('observation.mapShowAll')}
    </Button>
  )
  const line = (said: string, ways?: React.ReactNode) => (
    <ListMore said={said} data-guide="observations.mapWindow">
      {ways}
    </ListMore>
  )
  if (shown < total) {
    const top = t(hasBelow ? 'observation.mapTopHere' : 'observation.mapTop', { shown, total })
    return line(
      `${top} · ${t('observation.mapHidden', { count: total - shown })}`,
      <>
        {all}
        <Button size="small" variant="quiet" onClick={() => onKeep(shown + CHAINS_MORE)}>
          {t('observation.mapShowMore', { count: CHAINS_MORE })}
        </Button>
      </>,
    )
  }
  const isAll = t('observation.mapAll', { total })
  if (kept === CHAINS_ALL) {
    return line(
      isAll,
      <Button size="small" variant="quiet" onClick={() => onKeep(CHAINS_FIRST)}>
        {t('observation.mapBackTop', { count: CHAINS_FIRST })}
      </Button>,
    )
  }
  if (loose === 0) return line(isAll)
  return line(
    loose === 1 ? t('observation.mapPileHiddenOne') : t('observation.mapPileHidden', { count: loose }),
    all,
  )
}

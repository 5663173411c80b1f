import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListMore } from '#renderer/kit/list/ListMore.tsx'

interface HiddenBarProps {
  readonly count: number
  readonly byFilter: boolean
  /** The records of scopes below are left out. */
  readonly below: boolean
  readonly onShowAll: () => void
}

/** Says how much the person has hidden, and brings it back. */
export function HiddenBar({ count, byFilter, below, onShowAll }: HiddenBarProps) {
  const { t } = useStrings()
  if (count === 0) return null
  const by = byFilter ? 'observation.hiddenByFilter' : 'observation.hiddenBelow'
  return (
    <ListMore said={t(byFilter && below ? 'observation.hiddenBoth' : by, { count })}>
      <Button size="small" onClick={onShowAll}>
        {t('observation.mapShowAll')}
      </Button>
    </ListMore>
  )
}

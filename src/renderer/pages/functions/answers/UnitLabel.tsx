import './unitLabel.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useUnitMenu } from './useUnitMenu.tsx'
import { unitTargets, type WhoReading } from './whoReading.ts'

interface UnitLabelProps {
  readonly who: WhoReading | undefined
  readonly functionId: string
}

/** The units that answer for a function, and the way to where they work. */
export function UnitLabel({ who, functionId }: UnitLabelProps) {
  const { t } = useStrings()
  const units = who?.units(functionId) ?? []
  const names = units
    .map(({ name, outside }) => (outside ? `${name} (${t('sheet.assignedOutside')})` : name))
    .join(', ')
  const { follow, menu } = useUnitMenu(who, names)
  const [first, ...others] = units
  if (!first) return null

  return (
    <>
      <button
        type="button"
        className="unit-label"
        title={names}
        aria-label={t('sheet.unitLabel', { units: names })}
        data-outside={units.some(({ outside }) => outside) || undefined}
        disabled={unitTargets(units, t).length === 0}
        onClick={(press) => {
          press.stopPropagation()
          follow(functionId, press.currentTarget)
        }}
      >
        <span>{first.name}</span>{' '}
        {others.length > 0 && <span>{t('sheet.unitLabelMore', { count: others.length })}</span>}
      </button>
      {menu}
    </>
  )
}

import './reportingLines.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** Marks a line that says something else than the operating model. */
export function OverrideMark() {
  const { t } = useStrings()
  return <small className="reporting-override">{t('unit.lineOverrideMark')}</small>
}

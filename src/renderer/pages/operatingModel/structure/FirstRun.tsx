import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { newUnitType } from '../edits/newRecords.ts'
import { useOperating } from '../operatingParts.ts'

const STEPS = [
  { name: 'operating.first1', more: 'operating.first1More' },
  { name: 'operating.first2', more: 'operating.first2More' },
  { name: 'operating.first3', more: 'operating.first3More' },
] as const

/** What an operating model is for, and how one begins. */
export function FirstRun() {
  const { t } = useStrings()
  const { makeId } = useParts().props
  const { add, libraries, model, readOnly } = useOperating()
  return (
    <div className="operating-first">
      <h2>{t('operating.firstTitle')}</h2>
      <ol>
        {STEPS.map(({ name, more }) => (
          <li key={name}>
            <strong>{t(name)}</strong>
            <p>{t(more)}</p>
          </li>
        ))}
      </ol>
      {!readOnly && (
        <div className="operating-presses">
          <Button variant="primary" data-guide="operating.startFromLibrary" onClick={() => libraries.ask()}>
            {t('operating.startFromLibrary')}
          </Button>
          <Button
            data-guide="operating.newUnitType"
            onClick={() => add(newUnitType(t('operating.newUnitTypeName'), makeId, model))}
          >
            {t('operating.newUnitType')}
          </Button>
        </div>
      )}
      <p>{t('operating.firstThen')}</p>
    </div>
  )
}

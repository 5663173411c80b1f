import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** What a change here means, before anybody makes one. */
export function PeopleFoot() {
  const { t } = useStrings()
  const { readOnly } = useParts().people
  const [isTold, tell] = useState(false)
  return (
    <footer className="people__foot">
      {t(readOnly ? 'people.readOnly' : 'people.notAStepShort')}{' '}
      <button type="button" className="kit-link" aria-expanded={isTold} onClick={() => tell(!isTold)}>
        {t('people.about')}
      </button>
      {isTold && <p>{t('people.what')}</p>}
    </footer>
  )
}

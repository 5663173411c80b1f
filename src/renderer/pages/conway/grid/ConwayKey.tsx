import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { INTERACTION_MODE_LABEL } from '#renderer/model/kinds/relation.ts'
import { INTERACTION_MODES } from '#shared/vocabulary.ts'

import { MODE_MARK } from '../interactionWords.ts'
import { STANDINGS } from '../pairStanding.ts'
import { STANDING_WORD, StandingMark } from '../standings.tsx'

/** What the marks and letters of the grid mean. */
export function ConwayKey() {
  const { t } = useStrings()
  return (
    <div className="conway__key">
      <p>
        {STANDINGS.map((standing) => (
          <span key={standing}>
            <StandingMark standing={standing} /> {t(STANDING_WORD[standing])}
          </span>
        ))}
      </p>
      <p>
        {INTERACTION_MODES.map((mode) => (
          <span key={mode}>
            <b>{t(MODE_MARK[mode])}</b> {t(INTERACTION_MODE_LABEL[mode])}
          </span>
        ))}
        <span>
          <b>{t('conway.mark.unnamed')}</b> {t('conway.anInteraction')}
        </span>
      </p>
    </div>
  )
}

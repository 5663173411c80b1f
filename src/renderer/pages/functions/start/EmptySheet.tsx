import './start.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'

import type { ClaimsAnswer } from '../answers/sheetClaims.ts'
import type { SheetAuthor } from './author.ts'
import { TakeFromAbove } from './TakeFromAbove.tsx'

interface EmptySheetProps {
  /** Absent where the sheet can only be read. */
  readonly author?: SheetAuthor | undefined
  readonly claims?: ClaimsAnswer | undefined
}

/** What a sheet shows before anything is on it: how to begin. */
export function EmptySheet({ author, claims }: EmptySheetProps) {
  const { t } = useStrings()
  return (
    <PageState
      state="empty"
      title={t('sheet.noAreas')}
      body={t('sheet.emptyHint')}
      steps={author && <FirstSteps author={author} claims={claims} />}
    />
  )
}

function FirstSteps({ author, claims }: { author: SheetAuthor; claims: ClaimsAnswer | undefined }) {
  const { t } = useStrings()
  const addJourney = () =>
    author.addJourney({ journey: t('sheet.nameJourney'), phase: t('sheet.nameFirstPhase') })
  return (
    <ul className="sheet-starts">
      <li>
        <Button variant="primary" onClick={() => author.made(author.addArea(t('sheet.nameArea')))}>
          {t('sheet.newArea')}
        </Button>
        <small>{t('sheet.newAreaMeans')}</small>
      </li>
      <li>
        <Button onClick={() => author.made(addJourney())}>{t('sheet.newJourney')}</Button>
        <small>{t('sheet.newJourneyMeans')}</small>
      </li>
      {claims && claims.choices.length > 0 && (
        <li>
          <TakeFromAbove claims={claims} />
          <small>{t('sheet.fromAboveMeans')}</small>
        </li>
      )}
    </ul>
  )
}

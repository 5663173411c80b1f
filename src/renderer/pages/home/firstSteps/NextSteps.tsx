import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { FirstRunWay } from '#renderer/shell/sources/FirstRunWay.tsx'
import { useWhereSaid } from '#renderer/shell/sources/useWhereSaid.ts'

import { useHome } from '../homeContext.ts'
import { NewViewButton } from '../NewViewButton.tsx'
import { FirstStepsPage } from './FirstStepsPage.tsx'

/** What to do first in an organisation that has its name and nothing else. */
export function NextSteps() {
  const { t } = useStrings()
  const { moves } = useParts()
  const { dialogs, mayWrite } = useHome()
  const where = useWhereSaid()
  if (!mayWrite) return where ? <p className="home__meta">{where}</p> : null
  return (
    <FirstStepsPage title={t('org.nextTitle')} body={where}>
      <FirstRunWay title={t('org.nextLayout')} body={t('org.nextLayoutBody')}>
        <Button variant="primary" data-guide="org.newScope" onClick={() => dialogs.addUnder(ROOT_SCOPE)}>
          {t('picker.newScope')}
        </Button>
      </FirstRunWay>
      <FirstRunWay title={t('org.nextDraw')} body={t('org.nextDrawBody')}>
        <NewViewButton label={t('org.newBoard')} />
      </FirstRunWay>
      <FirstRunWay title={t('org.nextNote')} body={t('org.nextNoteBody')}>
        <Button
          data-guide="org.card.observations"
          onClick={() => moves.go({ scope: ROOT_SCOPE, page: 'observations' })}
        >
          {t('org.stepObservation')}
        </Button>
      </FirstRunWay>
      <FirstRunWay title={t('org.nextWho')} body={t('org.nextWhoBody')}>
        <Button onClick={() => moves.go({ scope: ROOT_SCOPE, page: 'operating' })}>
          {t('org.nextWhoOpen')}
        </Button>
      </FirstRunWay>
    </FirstStepsPage>
  )
}

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LinkLine } from '#renderer/kit/pages/LinkLine.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { MORE_PLACES, ORGANISATION_PLACES, SCOPE_PLACES } from '#renderer/shell/places/placeTables.ts'
import { FirstRunWay } from '#renderer/shell/sources/FirstRunWay.tsx'
import { NameTheOrganisation } from '#renderer/shell/sources/NameTheOrganisation.tsx'
import { useWhereSaid } from '#renderer/shell/sources/useWhereSaid.ts'

import { FirstStepsPage } from './FirstStepsPage.tsx'
import { StructurePicture } from './StructurePicture.tsx'

/** How to begin an organisation that nobody has named yet. */
export function FirstChoices() {
  const { t } = useStrings()
  const { moves } = useParts()
  const where = useWhereSaid()
  const places = [...SCOPE_PLACES, ...ORGANISATION_PLACES, ...MORE_PLACES]
  return (
    <FirstStepsPage
      isWhole
      title={t('org.firstTitle')}
      body={t('org.firstBody')}
      picture={
        <StructurePicture
          label={t('org.firstPicture')}
          top={t('org.firstPictureTop')}
          parts={[t('org.firstPictureDivision'), t('org.firstPictureTeam'), t('org.firstPictureLandscape')]}
          kept={[t('org.firstPictureViews'), t('org.firstPictureRecords')]}
        />
      }
      foot={
        <>
          {where && <p>{where}</p>}
          <div className="home__links">
            <LinkLine
              label={t('org.firstAnyTime')}
              links={places.map(({ page, label }) => ({
                label: t(label),
                onPress: () => moves.go({ scope: '', page }),
              }))}
            />
          </div>
        </>
      }
    >
      <FirstRunWay stacked title={t('org.firstOwn')} body={t('org.firstOwnBody')}>
        <NameTheOrganisation autoFocus label={t('org.nameThis')} save={t('org.firstStart')} />
      </FirstRunWay>
      <Examples />
      <EarlierWork />
    </FirstStepsPage>
  )
}

function Examples() {
  const { t } = useStrings()
  const { examples, onVisitExample, visiting } = useParts().props
  const [first] = examples
  if (!first || visiting) return null
  return (
    <FirstRunWay title={t('org.firstExample')} body={t(first.descriptionKey)}>
      {examples.map((example) => (
        <Button key={example.key} onClick={() => onVisitExample(example)}>
          {examples.length === 1 ? t('org.firstCopyOne') : t('org.firstCopy', { name: example.label })}
        </Button>
      ))}
    </FirstRunWay>
  )
}

function EarlierWork() {
  const { t } = useStrings()
  const { commands, provider } = useParts()
  return (
    <FirstRunWay title={t('org.firstWork')} body={t('org.firstWorkBody')}>
      {provider.offered.map((way) => (
        <Button key={way.kind} onClick={() => way.onConnect()}>
          {t(way.labelKey)}
        </Button>
      ))}
      <Button onClick={() => commands.bus.send({ type: 'open' })}>{t('org.firstOpenFile')}</Button>
    </FirstRunWay>
  )
}

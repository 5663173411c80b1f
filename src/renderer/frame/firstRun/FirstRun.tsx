/*
 * Draws the page that asks for a place to keep work, from the ways in that the provider offers.
 * The first way marked `required` leads: it gives the intro, the primary button and the places
 * opened before. The other ways follow as plain buttons, and each click goes straight to the
 * `onConnect` of its way.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { FirstRunWay } from '#renderer/shell/sources/FirstRunWay.tsx'

import { FirstRunPage } from './FirstRunPage.tsx'
import { FirstRunTools } from './FirstRunTools.tsx'

/** Asks where work is to be kept, before anything can be shown. */
export function FirstRun() {
  const { t } = useStrings()
  const { offered: waysIn } = useParts().provider
  const asked = waysIn.find(({ required }) => required)
  // Where no way is required, `asked` is undefined and the empty object stands in. Then `recent`
  // is empty, so the second group is left out.
  const { recent = [], onReopen } = asked ?? {}
  return (
    <FirstRunPage
      brand={t('first.brand')}
      tools={<FirstRunTools />}
      title={t('source.firstTitle')}
      intro={asked?.introKey && t(asked.introKey)}
      foot={t('first.emptyFine')}
    >
      <FirstRunWay title={t('first.whereWorkLives')}>
        {asked && (
          <Button variant="primary" onClick={() => asked.onConnect()}>
            {t(asked.firstLabelKey ?? asked.labelKey)}
          </Button>
        )}
        {waysIn
          .filter((way) => way !== asked)
          .map((way) => (
            <Button key={way.kind} onClick={() => way.onConnect()}>
              {t(way.labelKey)}
            </Button>
          ))}
      </FirstRunWay>
      {recent.length > 0 && onReopen && (
        <FirstRunWay title={t('source.recent')}>
          {recent.map(({ key, label }) => (
            <Button key={key} size="small" variant="quiet" onClick={() => onReopen(key)}>
              {label}
            </Button>
          ))}
        </FirstRunWay>
      )}
    </FirstRunPage>
  )
}

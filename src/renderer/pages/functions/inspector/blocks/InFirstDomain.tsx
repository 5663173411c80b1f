import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'

import { useInspected } from '../inspected.ts'

const SHOWN_AT_FIRST = 5

/** The applications of the domain that a function was handed to, which may well support it already. */
export function InFirstDomain() {
  const { t } = useStrings()
  const { actions, day, domains, element, on, readOnly } = useInspected()
  const [showsAll, showAll] = useState(false)
  const [first] = element.scopes ?? []
  const { supportedBy } = on.ownCoverage(element.id)
  const offered =
    first === undefined ? [] : domains.applicationsIn(first).filter(({ id }) => !supportedBy.includes(id))
  if (first === undefined || offered.length === 0) return null
  const link = { type: 'supports', functionId: element.id, on: true, day } as const
  return (
    <PanelSection title={t('sheet.poster.inScope', { name: domains.name(first) })}>
      {offered.slice(0, showsAll ? undefined : SHOWN_AT_FIRST).map(({ id, name }) => (
        <div key={id} className="kit-held__row">
          {name}
          {!readOnly && (
            <Button
              variant="quiet"
              size="small"
              aria-label={t('sheet.poster.mapThis', { name })}
              onClick={() => void actions.setCoverage({ ...link, sourceId: id })}
            >
              {t('sheet.poster.mapIt')}
            </Button>
          )}
        </div>
      ))}
      {!showsAll && offered.length > SHOWN_AT_FIRST && (
        <Button variant="quiet" size="small" onClick={() => showAll(true)}>
          {t('sheet.poster.showAll', { count: offered.length })}
        </Button>
      )}
      <p className="kit-held-note">{t('sheet.poster.inScopeSay')}</p>
    </PanelSection>
  )
}

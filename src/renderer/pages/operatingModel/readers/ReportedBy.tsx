import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { linesInto, type LineInto } from '#renderer/model/organisation/saidLines.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'

import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { LINE_WORD } from '../readerParts/lineWords.ts'

/** The roles whose holders report to a role. */
export function ReportedBy({ roleId }: { readonly roleId: string }) {
  const { t } = useStrings()
  const { unitTypes, roles } = useOperating().model
  const lines = linesInto(unitTypes, roles, roleId)

  function words(into: LineInto): string {
    const role = nameIn(roles, into.from)
    return [
      into.source === 'role'
        ? t('operating.reportedByRole', { role })
        : t('operating.reportedBySlot', { role, type: nameIn(unitTypes, into.typeId) }),
      stateInSentence(t(LINE_WORD[into.line.kind])),
      into.line.within && t('operating.lineWithinShort'),
    ]
      .filter(Boolean)
      .join(' · ')
  }
  return (
    <PanelSection title={t('operating.reportedToBy')}>
      {lines.length === 0 && <p className="operating-quiet">{t('operating.reportedToByNone')}</p>}
      <ul>
        {lines.map((into) => (
          <li key={words(into)}>{words(into)}</li>
        ))}
      </ul>
    </PanelSection>
  )
}

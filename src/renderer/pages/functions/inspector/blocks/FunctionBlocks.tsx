import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { WhyNote } from '#renderer/kit/recordPage/WhyNote.tsx'

import { AssignedTo } from './AssignedTo.tsx'
import { CoveredBy } from './CoveredBy.tsx'
import { Domains } from './Domains.tsx'
import { InFirstDomain } from './InFirstDomain.tsx'
import { Inside } from './Inside.tsx'
import { OnThisPoster } from './OnThisPoster.tsx'
import { Ratings } from './Ratings.tsx'

/** What only a function has: who covers it, who has it, and how it is rated. */
export function FunctionBlocks() {
  const { t } = useStrings()
  return (
    <>
      <CoveredBy />
      <InFirstDomain />
      <PanelSection title={t('sheet.whoHolds')}>
        <AssignedTo />
        <Domains />
        <WhyNote>{t('sheet.handingSay')}</WhyNote>
      </PanelSection>
      <Ratings />
      <Inside />
      <OnThisPoster />
    </>
  )
}

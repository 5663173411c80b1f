import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { diagramKind } from '#shared/places/pages.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'
import { plural } from '#shared/words/translate.ts'

import type { OrganisationPages } from './organisationPages.ts'

type Business = Pick<OrganisationPages, 'business'>

/** What is on a view, in a few words. */
export function viewFact(view: StoredDiagram, pages: Business, language: Language, t: Translate): string {
  const { kind, members, asOf, drawing } = view
  switch (diagramKind(kind)) {
    case 'layer7':
    case 'container': {
      if (members.length === 0) return t('org.viewEmpty')
      const count = plural(t, { one: 'org.onItOne', other: 'org.onItOther' }, members.length)
      return asOf ? `${t('org.viewAsOf', { date: formatDay(asOf, language) })}, ${count}` : count
    }
    case 'sheet':
      return sheetFact(pages, t)
    case 'map':
      return t(pages.business.functions === 0 ? 'org.viewEmpty' : 'org.factLaidRows')
    case 'technology':
      return t('org.factLaidRows')
    case 'drawing':
      return t(drawing?.xml ? 'org.factDrawn' : 'org.viewEmpty')
    case 'chart':
      return t('org.factLaidUnits')
    case 'conway':
      return t('org.factConway')
  }
}

export function sheetFact({ business }: Business, t: Translate): string {
  const { journeys, areas, functions, stakeholders, unmapped } = business
  if (journeys + areas + functions + stakeholders === 0) return t('org.viewEmpty')
  return [
    plural(t, { one: 'org.journeysOne', other: 'org.journeysOther' }, journeys),
    plural(t, { one: 'org.areasOne', other: 'org.areasOther' }, areas),
    plural(t, { one: 'org.functionsOne', other: 'org.functionsOther' }, functions),
    plural(t, { one: 'org.stakeholdersOne', other: 'org.stakeholdersOther' }, stakeholders),
    ...(unmapped > 0 ? [plural(t, { one: 'org.unmappedOne', other: 'org.unmappedOther' }, unmapped)] : []),
  ].join(', ')
}

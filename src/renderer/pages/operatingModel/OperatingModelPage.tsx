import './operatingModel.css'
import { type ComponentType, useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DraftArea } from '#renderer/kit/drafts/DraftArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { ExceptionsTab } from './exceptions/ExceptionsTab.tsx'
import { exceptionsOf } from './exceptions/slotExceptions.ts'
import { LibrariesPanel } from './libraries/LibrariesPanel.tsx'
import { LibraryDialog } from './libraries/LibraryDialog.tsx'
import { type OperatingTab, TABS } from './look.ts'
import { OperatingContext } from './operatingParts.ts'
import { countsLine } from './readerParts/countsLine.ts'
import { LandedToast } from './readerParts/LandedToast.tsx'
import { RemoveConfirm } from './readerParts/RemoveConfirm.tsx'
import { ResponsibilitiesTab } from './responsibilities/ResponsibilitiesTab.tsx'
import { RolesTab } from './roles/RolesTab.tsx'
import { StructureTab } from './structure/StructureTab.tsx'
import { useOperatingPage } from './useOperatingPage.ts'

const TAB_WORDS = {
  structure: 'operating.tabStructure',
  roles: 'operating.tabRoles',
  responsibilities: 'operating.tabRaci',
  exceptions: 'operating.tabExceptions',
  libraries: 'operating.tabLibraries',
} as const satisfies Readonly<Record<OperatingTab, string>>

/** Under these names help and learning paths find the tabs. */
const TAB_GUIDES = { ...TAB_WORDS, structure: 'operating.tabUnits' } as const

/** What stands under each tab. */
const BODIES: Readonly<Record<OperatingTab, ComponentType>> = {
  structure: StructureTab,
  roles: RolesTab,
  responsibilities: ResponsibilitiesTab,
  exceptions: ExceptionsTab,
  libraries: LibrariesPanel,
}

/** How the organisation is designed: which units there are, who stands in them and answers for what. */
export function OperatingModelPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog className="operating-page" onClose={moves.close} aria-label={t('operating.title')}>
      <Operating />
    </PageDialog>
  )
}

function Operating() {
  const { t } = useStrings()
  const { moves } = useParts()
  const page = useOperatingPage()
  const { parts, tab } = page
  const { unitTypes, roles, responsibilities } = parts.model
  const exceptions = useMemo(() => exceptionsOf(parts.model, parts.facts).length, [parts.model, parts.facts])
  const Body = BODIES[tab]
  return (
    <OperatingContext value={parts}>
      <ListPage
        title={t('operating.title')}
        about={countsLine(t, unitTypes.length, roles.length, responsibilities.length)}
        tabs={
          <Tabs
            label={t('operating.title')}
            value={tab}
            onChange={(next) => page.showTab(next as OperatingTab)}
            items={TABS.map((value) => ({
              value,
              label: t(TAB_WORDS[value]),
              guide: TAB_GUIDES[value],
              count: value === 'exceptions' && exceptions > 0 ? exceptions : undefined,
            }))}
          />
        }
        note={
          !page.isKeptHere && (
            <Band
              tone="info"
              title={t('operating.atOrganisation')}
              action={
                <Button size="small" onClick={() => moves.go({ scope: ROOT_SCOPE, page: 'operating' })}>
                  {t('operating.openItThere')}
                </Button>
              }
            />
          )
        }
        body="fill"
      >
        <DraftArea surface={page.reader}>
          <Body />
        </DraftArea>
      </ListPage>
      <RemoveConfirm item={page.removing} onClose={() => page.setRemoving(undefined)} />
      <LibraryDialog />
      <LandedToast />
    </OperatingContext>
  )
}

import './registers.css'
import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { registerWithin } from '#renderer/model/registers/registerSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { type HomeChecks, useHomeChecks } from '#renderer/records/findings/useHomeChecks.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { coverageSentence, type RegisterRows } from './coverageSentence.ts'
import { RegisterList } from './RegisterList.tsx'
import { applicationsTab } from './tabs/applicationsTab.ts'
import { platformsTab } from './tabs/platformsTab.ts'
import { registerWords } from './tabs/registerWords.ts'
import { servicesTab } from './tabs/servicesTab.ts'

/** What a scope and those below it run: applications, services and platforms, with what is found about each. */
export function RegisterPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope } = usePlace()
  const checks = useHomeChecks(scope)
  return (
    <PageDialog aria-label={t('register.title')} className="registers" onClose={moves.close}>
      {checks ? <Registers checks={checks} /> : <PageState state="loading" />}
    </PageDialog>
  )
}

function Registers({ checks }: { readonly checks: HomeChecks }) {
  const { t } = useStrings()
  const { scope: home, tab: asked } = usePlace()
  const { findings, organisation } = useParts()
  const choose = useChoose()
  const words = useWords(checks)
  const rows = useMemo(
    (): RegisterRows => ({
      applications: registerWithin(findings.register(), home),
      technology: registerWithin(findings.technology(), home),
    }),
    [findings, home],
  )
  const tabs = useMemo(
    () => ({
      applications: applicationsTab(rows.applications, words),
      services: servicesTab(rows.technology, words),
      platforms: platformsTab(rows.technology, words),
    }),
    [rows, words],
  )

  const tab = asked === 'services' || asked === 'platforms' ? asked : 'applications'
  const isEmpty = rows.applications.length + rows.technology.length === 0
  const head = {
    title: t('register.title'),
    about: coverageSentence(tab, rows, flattenScopes(organisation.tree).length, t),
    tabs: !isEmpty && (
      <Tabs
        label={t('register.title')}
        data-guide="register.tabs"
        value={tab}
        onChange={(next) =>
          choose({ tab: next === 'applications' ? undefined : next, list: undefined, id: undefined })
        }
        items={[
          {
            value: 'applications',
            label: t('register.tabApplications'),
            count: tabs.applications.rows.length,
          },
          { value: 'services', label: t('register.tabServices'), count: tabs.services.rows.length },
          { value: 'platforms', label: t('register.tabPlatforms'), count: tabs.platforms.rows.length },
        ]}
      />
    ),
  }
  switch (tab) {
    case 'applications':
      return <RegisterList key={tab} head={head} tab={tabs.applications} />
    case 'services':
      return <RegisterList key={tab} head={head} tab={tabs.services} />
    case 'platforms':
      return <RegisterList key={tab} head={head} tab={tabs.platforms} />
  }
}

function useWords({ shown }: HomeChecks) {
  const { t, language } = useStrings()
  const nameOfScope = useScopeNames()
  const names = usePersonNames()
  return useMemo(() => {
    const byRecord = grouped(shown, ({ about }) => (about === undefined ? [] : [about]))
    return registerWords({
      t,
      language,
      nameOfScope,
      personName: names.text,
      instancesOf: (id) => byRecord.get(id) ?? [],
    })
  }, [shown, t, language, nameOfScope, names])
}

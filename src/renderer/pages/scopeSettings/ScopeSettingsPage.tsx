import './scopeSettings.css'
import { useRef } from 'react'

import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { focusFieldWhenDrawn } from '#renderer/kit/propertyRows/focusFieldWhenDrawn.ts'
import { focusSettingsField } from '#renderer/kit/settings/focusSettingsField.ts'
import { SettingsPage } from '#renderer/kit/settings/SettingsPage.tsx'
import { useHomeScope } from '#renderer/records/home/useHomeScope.ts'
import { useAsked, useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { given } from '#shared/given.ts'

import { ExportsTab } from './ExportsTab.tsx'
import { GeneralTab } from './GeneralTab.tsx'
import { LandscapesTab } from './LandscapesTab.tsx'
import { LinksTab } from './LinksTab.tsx'
import { SettingsContext, type SettingsUp } from './settingsContext.ts'
import { useSettingsScope } from './useSettingsScope.ts'

const TABS = {
  general: { label: 'settings.general', Tab: GeneralTab },
  links: { label: 'settings.links', Tab: LinksTab },
  exports: { label: 'settings.exports', Tab: ExportsTab },
  landscapes: { label: 'settings.landscapes', Tab: LandscapesTab },
} as const

type TabName = keyof typeof TABS

/** What a scope says of itself. Each field writes itself when it is left. */
export function ScopeSettingsPage() {
  const { t } = useStrings()
  const { moves, organisation, writable } = useParts()
  const { scope: path, tab } = usePlace()
  const choose = useChoose()
  const page = useRef<HTMLDivElement>(null)
  const { here, mark } = useSettingsScope(organisation.tree, path)
  const model = useHomeScope(path)?.model
  const up: TabName = tab !== undefined && Object.hasOwn(TABS, tab) ? (tab as TabName) : 'general'
  const { Tab } = TABS[up]

  useAsked(true, ({ field }) => {
    if (field === undefined) return
    choose({ tab: undefined })
    // The field is there once its tab is drawn, and the editor of a text may still have to be loaded.
    requestAnimationFrame(() =>
      focusFieldWhenDrawn(field, (name) => page.current !== null && focusSettingsField(page.current, name)),
    )
  })

  const settings: SettingsUp = {
    here,
    name: here.name.trim() || t('common.organisation'),
    readOnly: !writable(path),
    write: async (patch, landed) => (await organisation.applySettings?.(path, patch, landed)) ?? { ok: true },
    ...given({ model }),
  }
  return (
    <PageDialog aria-label={t('settings.title')} onClose={moves.close}>
      <div ref={page}>
        <SettingsPage
          title={t('settings.pageTitle')}
          owner={t('settings.owner')}
          guide="settings.page"
          sections={(Object.keys(TABS) as TabName[]).map((value) => ({ value, label: t(TABS[value].label) }))}
          section={up}
          onSection={(section) =>
            leaveWithDrafts(() => choose({ tab: section === 'general' ? undefined : section }))
          }
        >
          <SettingsContext value={settings}>
            <Tab key={mark} />
          </SettingsContext>
        </SettingsPage>
      </div>
    </PageDialog>
  )
}

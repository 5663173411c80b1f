import '#renderer/kit/buttons/link.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { isSafeLinkUrl } from '#renderer/model/scopes/scopeLinks.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { ScopeServedBy } from '#renderer/records/home/ScopeServedBy.tsx'
import { unitTypeChoicesOf } from '#renderer/records/scopeFields/scopeChoices.ts'
import { RelevantTopics } from '#renderer/records/topics/RelevantTopics.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { NameTheOrganisation } from '#renderer/shell/sources/NameTheOrganisation.tsx'

import { ChecksLine } from './ChecksLine.tsx'
import { homeMeta } from './facts/homeMeta.ts'
import { joined } from './facts/tally.ts'
import { typeLines, typeWord } from './facts/typeWords.ts'
import { HomeActions } from './HomeActions.tsx'
import { useHome } from './homeContext.ts'

/** What a scope is called, what it is for, and who and what belongs to it. */
export function HomeHead({ isBare }: { readonly isBare: boolean }) {
  const { t, language } = useStrings()
  const { organisation, todayDay, tree } = useParts()
  const { path, here, mayWrite, scope, pages } = useHome()
  const unitTypes = unitTypeChoicesOf(tree.index.operatingModel().unitTypes, todayDay)
  const { links = [], description = '' } = here
  const isUnnamed = path === ROOT_SCOPE && here.name.trim() === '' && scope !== undefined
  const word = typeWord(here, unitTypes, t)
  const unnamed = scope ? t('picker.organisation') : word
  const meta = homeMeta({ home: here, tree: organisation.tree, typeWord: word }, language, t)
  return (
    <header className="home__head">
      <div className="home__title">
        {isUnnamed && mayWrite ? (
          <NameTheOrganisation label={t('org.nameThis')} save={t('settings.save')} />
        ) : (
          <h1>{here.name.trim() || (path === ROOT_SCOPE ? unnamed : scopePathLabel(path))}</h1>
        )}
        <HomeActions isBare={isBare} />
      </div>
      <div className="home__about">
        <p className="home__meta" title={typeLines(here, unitTypes, t).join(' · ') || undefined}>
          {joined(meta, !mayWrite && t('org.readOnlyHere'))}
        </p>
        {description.trim() !== '' && renderMarkdown(description)}
      </div>
      <div className="home__facts">
        {links.length > 0 && (
          <PropertyRows readOnly>
            <PropertyRow
              label={t('org.links')}
              display={
                <span className="home__chips">
                  {links.map(({ label, url }) => (
                    <HomeLink key={`${label} ${url}`} label={label || url} url={url} />
                  ))}
                </span>
              }
            />
          </PropertyRows>
        )}
        <ScopeServedBy path={path} />
        <RelevantTopics at={path} />
        {/* The checks of a large organisation take a moment, and the home itself goes first. */}
        {pages && <ChecksLine />}
      </div>
    </header>
  )
}

function HomeLink({ label, url }: { readonly label: string; readonly url: string }) {
  if (!isSafeLinkUrl(url)) return <span>{label}</span>
  return (
    <a className="kit-link" href={url} target="_blank" rel="noopener noreferrer">
      {label}
    </a>
  )
}

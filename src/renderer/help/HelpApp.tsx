import '#renderer/kit/buttons/link.css'
import './help.css'
import { useCallback, useEffect, useMemo, useState } from 'react'

import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { LANGUAGE_NAME, LANGUAGES, type Language, languageFrom } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { Contents } from './Contents.tsx'
import { HelpDocument } from './HelpDocument.tsx'
import { HelpSearch } from './HelpSearch.tsx'
import { Hits } from './Hits.tsx'
import { helpOutline } from './text/outline.ts'
import { helpIndex, searchHelp } from './text/searchHelp.ts'
import { useHelpPlace } from './useHelpPlace.ts'
import { useHelpText } from './useHelpText.ts'

export function HelpApp({ initial }: { initial: Language }) {
  const [language, setLanguage] = useState(initial)
  const [query, setQuery] = useState('')
  const [outline] = useState(helpOutline)
  const t = translator(language)
  const { text, failed } = useHelpText(language)
  const emptyQuery = useCallback(() => setQuery(''), [])
  const { place, go } = useHelpPlace(text, emptyQuery)

  const index = useMemo(() => text && helpIndex(outline, text), [outline, text])
  const hits = useMemo(() => (index ? searchHelp(index, query) : []), [index, query])
  const searches = text !== undefined && query.trim() !== ''

  useEffect(() => {
    document.documentElement.lang = language
    document.title = `${t('help.title')} · ${t('help.product')}`
  }, [language, t])

  const choose = (value: string) => {
    const chosen = languageFrom(value)
    if (!chosen) return
    const address = new URL(location.href)
    address.searchParams.set('lang', chosen)
    history.replaceState(history.state, '', address)
    setLanguage(chosen)
    setQuery('')
  }
  const goToFirst = () => {
    const [first] = hits
    if (first && searches) go(first.id)
  }

  return (
    <LanguageProvider language={language}>
      <a className="help-skip" href="#help-main">
        {t('help.skip')}
      </a>
      <header className="help-head">
        <h1>
          <span>{t('help.product')}</span> {t('help.title')}
        </h1>
        <HelpSearch t={t} query={query} onChange={setQuery} onEnter={goToFirst} />
        <select
          className="kit-input"
          aria-label={t('help.language')}
          value={language}
          onChange={(change) => choose(change.target.value)}
        >
          {LANGUAGES.map((one) => (
            <option key={one} value={one}>
              {t(LANGUAGE_NAME[one])}
            </option>
          ))}
        </select>
      </header>
      <div className="help-body">
        <Contents outline={outline} text={text} place={place} t={t} />
        <main id="help-main" className="help-text">
          <div id="help-hits" aria-live="polite">
            {searches && <Hits hits={hits} query={query.trim()} text={text} t={t} />}
          </div>
          {text ? (
            <HelpDocument outline={outline} text={text} t={t} hidden={searches} />
          ) : (
            <p role="status">{t(failed ? 'help.failed' : 'help.loading')}</p>
          )}
        </main>
      </div>
    </LanguageProvider>
  )
}

/*
 * Lists the libraries together with what the model took from them, and opens a preview of the
 * selected one. The list and the preview read the same derived result, while the selection lives
 * in the shared look of the page. The comparison is an extra section that a button turns on and
 * off, and bringing in is handed to the libraries part of the page.
 */
import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'

import { useLook } from '../look.ts'
import { useOperating } from '../operatingParts.ts'
import { differenceSentence } from './differenceWords.ts'
import { compareWithLibraries } from './libraryDifferences.ts'
import { LibraryPreview } from './LibraryPreview.tsx'
import { cameInWords, whatCameIn } from './whatCameIn.ts'

/** The built-in libraries, what came in from each, and what was changed of it since. */
export function LibrariesPanel() {
  const { t, language } = useStrings()
  const { libraries, model, readOnly } = useOperating()
  const [look, setLook] = useLook()
  const [isComparing, setComparing] = useState(false)

  const cameIn = useMemo(() => whatCameIn(model), [model])
  // The rows hold translated text, so they are built again when the language changes and not only
  // when the model does.
  const groups = useMemo(() => {
    const rows = cameIn.map((from) => ({
      id: from.library.id,
      text: from.library.name,
      cells: { about: from.library.note[language], cameIn: cameInWords(from, t) },
    }))
    return [{ id: 'libraries', label: '', rows }]
  }, [cameIn, language, t])
  // The selection may be empty or name something that is not a library; then nothing is found and
  // no preview is shown.
  const open = cameIn.find(({ library }) => library.id === look.select)
  // The rest of the look is spread in, because setLook gets the whole look and would otherwise
  // lose it.
  const select = (id: string | undefined) => setLook({ ...look, select: id })

  return (
    <div className="operating-main">
      <div className="operating-bar">
        <p>{t('operating.librariesIntro')}</p>
        <Button aria-pressed={isComparing} onClick={() => setComparing(!isComparing)}>
          {t('operating.compare')}
        </Button>
        {!readOnly && (
          <Button data-guide="operating.fromLibrary" onClick={() => libraries.ask()}>
            {t('operating.fromLibrary')}
          </Button>
        )}
      </div>
      {isComparing && <Comparison />}
      <List
        wrap
        label={t('operating.tabLibraries')}
        itemLabel={t('operating.library')}
        columns={[
          { id: 'about', label: t('operating.libraryAbout'), width: 'minmax(0, 3fr)' },
          { id: 'cameIn', label: t('operating.cameIn'), width: '14rem' },
        ]}
        groups={groups}
        selectedId={open?.library.id}
        onOpen={select}
        data-guide="operating.libraries"
      />
      <p className="operating-hint">{t('operating.notices')}</p>
      {open && <LibraryPreview {...open} ids={cameIn.map(({ library }) => library.id)} onSelect={select} />}
    </div>
  )
}

/**
 * Mounted only while comparing is on, so the model is not compared before somebody asks for it.
 */
function Comparison() {
  const { t } = useStrings()
  const { model } = useOperating()
  const all = useMemo(() => compareWithLibraries(model), [model])
  // Most of a model may be the organisation's own, which is no news.
  const differences = [
    ...all.filter(({ what }) => what !== 'own'),
    ...all.filter(({ what }) => what === 'own'),
  ]
  // One item can have several differences, so the key of a line joins its id, the sort of
  // difference and what it is about.
  return (
    <section className="operating-comparison" aria-label={t('operating.compare')}>
      <p>{t(differences.length > 0 ? 'operating.compareHint' : 'operating.compareNone')}</p>
      <ul>
        {differences.map((difference) => {
          const { item, what, about = '' } = difference
          return <li key={`${item.id} ${what} ${about}`}>{differenceSentence(difference, t)}</li>
        })}
      </ul>
    </section>
  )
}

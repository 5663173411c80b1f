/*
 * Shows the facts of one library and a table of the records that the model has from it. Records
 * made from an entry come first with what was changed in them, then the organisation's own records
 * that were matched to an entry. Pressing a term opens the record in the model, and the button at
 * the foot opens the library dialog on this library unless the model is read-only.
 */
import '#renderer/kit/list/table.css'
import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'

import type { OperatingKind } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { countsLine } from '../readerParts/countsLine.ts'
import { KIND_WORD } from '../readerParts/kindWord.ts'
import { QuietLink } from '../readerParts/QuietLink.tsx'
import { changedWords } from './differenceWords.ts'
import type { CameIn, FromLibrary } from './whatCameIn.ts'

/**
 * Gets the library with its made and matched records straight from the row that LibrariesPanel has
 * open.
 */
interface LibraryPreviewProps extends FromLibrary {
  /** The rows of the list, as it has them. */
  readonly ids: readonly string[]
  /**
   * Undefined clears the selection, after which LibrariesPanel finds no open library and takes the
   * preview away.
   */
  readonly onSelect: (id: string | undefined) => void
}

/** Reads one library, with what came in from it. */
export function LibraryPreview({ library, made, matched, ids, onSelect }: LibraryPreviewProps) {
  const { t, language } = useStrings()
  const { libraries, readOnly } = useOperating()
  const { id, name, note, version, unitTypes, roles, responsibilities } = library
  // One own record may be matched to several entries, so the key of a matched row joins the id and
  // the entry; the id alone could occur twice. A made row has its id as key.
  return (
    <Preview
      ids={ids}
      currentId={id}
      onSelect={onSelect}
      kind={t('operating.library')}
      title={name}
      listWord={t('operating.librariesWord')}
      facts={
        <>
          <PreviewFact label={t('operating.version')}>{version}</PreviewFact>
          <PreviewFact label={t('operating.holds')}>
            {countsLine(t, unitTypes.length, roles.length, responsibilities.length)}
          </PreviewFact>
        </>
      }
      foot={
        !readOnly && (
          <Button variant="primary" onClick={() => libraries.ask(id)}>
            {t('operating.fromThisLibrary', { library: name })}
          </Button>
        )
      }
    >
      <div className="operating-preview">
        <p>{note[language]}</p>
        <h3>{t('operating.cameIn')}</h3>
        {made.length + matched.length === 0 ? (
          <p className="operating-quiet">{t('operating.cameInNone', { library: name })}</p>
        ) : (
          <table className="kit-table">
            <thead>
              <tr>
                <th>{t('operating.cameInTerm')}</th>
                <th>{t('operating.cameInName')}</th>
                <th>{t('operating.cameInChanged')}</th>
              </tr>
            </thead>
            <tbody>
              {made.map((row) => (
                <Row key={row.id} row={row} name={row.name}>
                  {row.changed.length > 0 && changedWords(row.changed, t)}
                </Row>
              ))}
              {matched.map((row) => (
                <Row
                  key={`${row.id} ${row.entry}`}
                  row={row}
                  name={t('operating.usedYour', { name: row.name })}
                >
                  {t('operating.changedMatched')}
                </Row>
              ))}
            </tbody>
          </table>
        )}
      </div>
    </Preview>
  )
}

/**
 * The satisfies clause makes the compiler ask for a wording when a kind is added to OperatingKind,
 * while the literal keys stay known to the translator.
 */
const OPEN_WORD = {
  unitType: 'operating.openOnUnits',
  role: 'operating.openOnRoles',
  responsibility: 'operating.openOnRaci',
} as const satisfies Readonly<Record<OperatingKind, string>>

interface RowProps {
  /**
   * Carries both the id of the record in the model and the entry of the library that it goes back
   * to.
   */
  readonly row: CameIn
  readonly name: string
  /** What was changed since. */
  readonly children: ReactNode
}

/**
 * The first column names the entry in the library's words and the second the record in the
 * organisation's. Where no term is known, the entry key itself is shown.
 */
function Row({ row: { kind, id, entry, term = entry }, name, children }: RowProps) {
  const { t } = useStrings()
  // Takes the id of the record, not the entry.
  const { open } = useOperating()
  return (
    <tr>
      <td>
        <QuietLink title={t(OPEN_WORD[kind])} onPress={() => open(id)}>
          {term}
        </QuietLink>{' '}
        <small>{t(KIND_WORD[kind])}</small>
      </td>
      <td>{name}</td>
      <td>{children}</td>
    </tr>
  )
}

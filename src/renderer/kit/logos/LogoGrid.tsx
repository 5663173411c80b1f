/*
 * Draws a searchable grid of logo tiles: one for no logo, rows of built-in marks by category, then
 * the uploaded ones with a tile to add more. The query is the only state kept here; the choice
 * belongs to the caller, who passes it as value and hears of a pick through onChange. Typing
 * changes the query, useFoundLogos works out the rows again, and the tiles for no logo and for
 * adding one stay whatever it finds.
 */
import './logoGrid.css'
import { type CSSProperties, type ReactNode, useMemo, useState } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { FieldText } from '../fields/FieldText.tsx'
import { TextInput } from '../fields/TextInput.tsx'
import { icon } from '../icons/icon.tsx'
import { useStrings } from '../language/useStrings.ts'
import { LOGO_CATEGORIES } from './logoCatalogue.ts'
import { useLogoLibrary } from './logoLibrary.ts'
import { LogoMark, PathMark } from './LogoMark.tsx'
import { searchLogos, searchUploaded } from './searchLogos.ts'

/**
 * Used twice, for the heading of the uploaded row and as a text that searchUploaded gets along
 * with the query.
 */
const UPLOADED_HEADING_KEY = 'logo.category.uploaded'
const MARK_SIZE = 20

const NoLogoIcon = icon(20, <path d="M20.5 12a8.5 8.5 0 1 1-17 0 8.5 8.5 0 0 1 17 0zM6 18L18 6" />)
const UploadIcon = icon(20, <path d="M20.5 12a8.5 8.5 0 1 1-17 0 8.5 8.5 0 0 1 17 0zM12 8v8M8 12h8" />)

interface LogoGridProps {
  /** The key of the chosen logo. */
  readonly value?: string | undefined
  /**
   * Called without a key when the tile for no logo is pressed.
   */
  readonly onChange: (key?: string) => void
  readonly onRequestUpload?: (() => void) | undefined
  /** The search is there to be typed in at once. */
  readonly autoFocus?: boolean
  readonly label?: string
  /** In pixels at the normal text size. */
  readonly maxHeight?: number
}

/** All logos to choose from, those of the app and those of the scope, with a search over them. */
export function LogoGrid({
  value,
  onChange,
  onRequestUpload,
  autoFocus = false,
  label,
  maxHeight = 240,
}: LogoGridProps) {
  const { t } = useStrings()
  const [query, setQuery] = useState('')
  const { groups, uploaded } = useFoundLogos(query, t)
  // Built-in and uploaded entries share this tile and differ only in their mark. The key alone
  // decides which one is pressed.
  const tile = (key: string, name: string, mark: ReactNode) => (
    <LogoTile
      key={key}
      label={name}
      pressed={value === key}

      onPress={() => onChange(key)}
    >
      {mark}
    </LogoTile>
  )

  // The height goes to the styles in rem, so that it grows with the text: 240 / 16 gives 15rem.
  // The uploaded row also shows without entries when the caller takes uploads, since the tile for
  // adding stands in it. The message for no matches counts found entries only, so it can appear
  // beside the fixed tiles.
  return (
    <div
      className="kit-logos"
      role="group"
      aria-label={label ?? t('palette.logo')}
      style={{ '--most': `${maxHeight / 16}rem` } as CSSProperties}
    >
      {label && <FieldText>{label}</FieldText>}
      <TextInput
        value={query}
        placeholder={t('logo.search')}
        aria-label={t('logo.search')}

        autoFocus={autoFocus}
        onChange={({ target }) => setQuery(target.value)}
      />
      <div className="kit-logos__found">
        <div className="kit-logos__row">
          <LogoTile label={t('logo.none')} pressed={!value} onPress={() => onChange()}>
            <NoLogoIcon size={MARK_SIZE} />
          </LogoTile>
        </div>
        {groups.map(({ key, heading, entries }) => (
          <LogoRow key={key} heading={heading}>
            {entries.map((entry) =>
              tile(entry.key, entry.label, <PathMark entry={entry} size={MARK_SIZE} decorative />),
            )}
          </LogoRow>
        ))}
        {(uploaded.length > 0 || onRequestUpload) && (
          <LogoRow heading={t(UPLOADED_HEADING_KEY)}>
            {uploaded.map((entry) =>
              tile(
                entry.key,
                entry.label,
                <LogoMark logo={{ source: 'uploaded', entry }} size={MARK_SIZE} decorative />,
              ),
            )}
            {onRequestUpload && (
              <LogoTile label={t('logo.upload')} onPress={onRequestUpload}>
                <UploadIcon size={MARK_SIZE} />
              </LogoTile>
            )}
          </LogoRow>
        )}
        {groups.length + uploaded.length === 0 && (
          <FieldText>{t('logo.noMatches', { query: query.trim() })}</FieldText>
        )}
      </div>
    </div>
  )
}

function useFoundLogos(query: string, t: Translate) {
  const library = useLogoLibrary()
  // The provider keeps its filtered array while its library stays the same, so drawing the grid
  // again does not search again. A new t does, as the headings come from it.
  return useMemo(() => {
    const found = searchLogos(query, undefined, t)
    // Rows follow the order of LOGO_CATEGORIES, and an entry whose category is not in it shows in
    // no row.
    const groups = LOGO_CATEGORIES.map(({ key, labelKey }) => ({
      key,
      heading: t(labelKey),
      entries: found.filter(({ category }) => category === key),
    }))
    // Dropping empty categories avoids headings over nothing, and the message for no matches
    // relies on it: groups must have length 0 when no built-in mark is found.
    return {
      groups: groups.filter(({ entries }) => entries.length > 0),
      uploaded: searchUploaded(query, library, t(UPLOADED_HEADING_KEY)),
    }
  }, [query, library, t])
}

function LogoRow({ heading, children }: { heading: string; children: ReactNode }) {
  return (
    <>
      <p className="kit-logos__heading">{heading}</p>
      <div className="kit-logos__row">{children}</div>
    </>
  )
}

interface LogoTileProps {
  readonly label: string
  readonly pressed?: boolean
  readonly onPress: () => void
  readonly children: ReactNode
}

/** There are well over a hundred of these, so each makes do with the tooltip of the browser. */
function LogoTile({ label, pressed = false, onPress, children }: LogoTileProps) {
  return (
    <button
      type="button"
      className="kit-logos__tile"
      title={label}
      aria-label={label}
      aria-pressed={pressed}

      onClick={onPress}
    >
      {children}
    </button>
  )
}

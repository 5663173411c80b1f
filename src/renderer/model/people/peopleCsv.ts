import { fold } from '../lists/searchStems.ts'
import { duplicateFinder, type PossibleDuplicate } from './duplicateFinder.ts'
import { isEmail, normalEmail, normalName, type RegisterEntry } from './registerEntry.ts'

/** One person of a list, as a spreadsheet or a personnel system writes them. */
export interface CsvRow {
  /** Counted from 1 over all lines of the text. */
  readonly line: number
  /** Stays the same while lines around it come and go. */
  readonly key: string
  readonly name: string
  readonly email?: string
  readonly kind?: RegisterEntry['kind']
}

type Column = 'email' | 'family' | 'given' | 'infix' | 'kind' | 'name'

const SEPARATORS = [',', ';', '\t'] as const
/** Tells Excel how the lines after it are cut, and nobody's name. */
const SEPARATOR_LINE = /^sep=.\s*$/i
const OWN_ORDER: readonly Column[] = ['name', 'email', 'kind']

const HEADINGS: Readonly<Record<Column, readonly string[]>> = {
  name: ['name', 'naam', 'full name', 'volledige naam'],
  email: [
    'email',
    'e-mail',
    'work address',
    'address',
    'mail',
    'werkadres',
    'adres',
    'e-mail-adresse',
    'arbeitsadresse',
    'email address',
    'e-mail address',
    'e-mailadres',
  ],
  kind: ['kind', 'soort', 'art', 'type'],
  given: [
    'first name',
    'given name',
    'firstname',
    'givenname',
    'forename',
    'vorname',
    'voornaam',
    'roepnaam',
  ],
  infix: ['tussenvoegsel', 'tussenvoegsels', 'namenszusatz'],
  family: ['last name', 'lastname', 'family name', 'surname', 'nachname', 'familienname', 'achternaam'],
}

const KIND_WORDS: ReadonlyMap<string, RegisterEntry['kind']> = new Map([
  ...['external', 'extern', 'externe', 'externer'].map((word) => [word, 'external'] as const),
  ...['internal', 'intern', 'interne', 'interner'].map((word) => [word, 'internal'] as const),
])

/** The people of a list. Without a line of headings the columns are name, address and kind. */
export function readCsv(text: string): readonly CsvRow[] {
  const written = linesOf(text).flatMap((each, at) => (each.trim() ? [{ written: each, line: at + 1 }] : []))
  const lines = SEPARATOR_LINE.test(written[0]?.written ?? '') ? written.slice(1) : written
  const [first] = lines
  if (!first) return []

  const separator = separatorOf(first.written)
  const headings = cellsOf(first.written, separator).map((cell) => cell.toLowerCase())
  const columnOf = (column: Column) => headings.findIndex((cell) => HEADINGS[column].includes(cell))
  const isHeaded = columnOf('name') >= 0 || columnOf('family') >= 0
  const at = (column: Column) => (isHeaded ? columnOf(column) : OWN_ORDER.indexOf(column))

  /** Personnel systems keep first or last names in a column of their own, also beside one that is called “Name”. */
  function nameIn(cells: readonly string[]): string {
    const [name, given, infix, family] = (['name', 'given', 'infix', 'family'] as const).map((column) =>
      normalName(cells[at(column)] ?? ''),
    ) as [string, string, string, string]
    const isWhole = fold(` ${name.replaceAll(',', ' ')} `).includes(fold(` ${given || family} `))
    // Beside last names alone, “Name” may hold the first ones.
    return isWhole ? name : normalName([given || (family && name), infix, family || name].join(' '))
  }

  const met = new Map<string, number>()
  return (isHeaded ? lines.slice(1) : lines).map(({ written, line }) => {
    const cells = cellsOf(written, separator)
    const email = cells[at('email')]
    const kind = KIND_WORDS.get(cells[at('kind')]?.toLowerCase() ?? '')
    const before = met.get(written) ?? 0
    met.set(written, before + 1)
    return {
      line,
      key: `${before} ${written}`,
      name: nameIn(cells),
      ...(email && { email }),
      ...(kind && { kind }),
    }
  })
}

/** The text without the lines of these rows. */
export function withoutRows(text: string, rows: readonly CsvRow[]): string {
  const gone = new Set(rows.map(({ line }) => line))
  return linesOf(text)
    .filter((_, at) => !gone.has(at + 1))
    .join('\n')
}

/** Spreadsheets begin a file with a byte order mark. */
const linesOf = (text: string) => text.replace(/^\uFEFF/, '').split(/\r?\n/)

function separatorOf(line: string): string {
  const pieces = (separator: string) => line.split(separator).length
  return SEPARATORS.reduce((best, each) => (pieces(each) > pieces(best) ? each : best), SEPARATORS[0])
}

function cellsOf(line: string, separator: string): readonly string[] {
  const cells: string[] = []
  let cell = ''
  let isQuoted = false
  for (let at = 0; at < line.length; at += 1) {
    const letter = line[at]!
    if (isQuoted) {
      if (letter !== '"') cell += letter
      else if (line[at + 1] === '"') {
        cell += letter
        at += 1
      } else isQuoted = false
    } else if (letter === '"' && cell.trim() === '') {
      isQuoted = true
      cell = ''
    } else if (letter === separator) {
      cells.push(cell.trim())
      cell = ''
    } else cell += letter
  }
  return [...cells, cell.trim()]
}

/** What the register says to a row. */
export type RowMatch = { readonly row: CsvRow } & (
  | { readonly as: 'new' }
  | { readonly as: 'matched'; readonly person: RegisterEntry }
  /** May be somebody of the register, or of a row above. */
  | { readonly as: 'flagged'; readonly candidates: readonly PossibleDuplicate[] }
  | { readonly as: 'invalid'; readonly why: 'badEmail' | 'noName' }
)

export function matchRows(rows: readonly CsvRow[], people: readonly RegisterEntry[]): readonly RowMatch[] {
  const finder = duplicateFinder(people)
  const above = new Set<RegisterEntry>()
  return rows.map((row): RowMatch => {
    if (row.name === '') return { row, as: 'invalid', why: 'noName' }
    if (row.email !== undefined && !isEmail(row.email)) return { row, as: 'invalid', why: 'badEmail' }

    const candidates = finder.of(row)
    const isAbove = candidates.some(({ person }) => above.has(person))
    const person = isAbove ? undefined : surely(row, candidates)
    if (person) return { row, as: 'matched', person }

    const provisional = provisionalEntry(row)
    above.add(provisional)
    finder.add(provisional)
    return candidates.length > 0 ? { row, as: 'flagged', candidates } : { row, as: 'new' }
  })
}

/** The one entry that has the address; else the one that has the name, and no other address. */
function surely({ email }: CsvRow, candidates: readonly PossibleDuplicate[]): RegisterEntry | undefined {
  const withSign = (sign: PossibleDuplicate['sign']) => candidates.filter((each) => each.sign === sign)
  const sameEmail = withSign('sameEmail')
  const [only, ...others] = sameEmail.length > 0 ? sameEmail : withSign('sameName')
  if (!only || others.length > 0) return undefined
  const { person } = only
  const contradicts = email !== undefined && person.email !== undefined && !isSameAddress(email, person.email)
  return sameEmail.length === 0 && contradicts ? undefined : person
}

const isSameAddress = (one: string, other: string) => normalEmail(one) === normalEmail(other)

/** The id under which a row stands among the people until it is added. */
export const rowId = ({ line }: CsvRow): string => `row-${line}`

/** A row above is compared like somebody of the register, but has no code. */
export const isOfRow = ({ pseudonym }: RegisterEntry): boolean => pseudonym === ''

function provisionalEntry(row: CsvRow): RegisterEntry {
  const { name, email, kind = 'internal' } = row
  return {
    id: rowId(row),
    name,
    pseudonym: '',
    kind,
    state: 'active',
    ...(email !== undefined && { email: normalEmail(email) }),
  }
}

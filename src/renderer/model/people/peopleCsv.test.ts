/*
 * Follows a list from text to register: readCsv cuts it into rows, matchRows holds these against
 * the people, and withoutRows takes finished lines out of the text. The line number ties the steps
 * together. It counts blank, heading and separator lines too, and both the provisional ids and the
 * removal of lines rest on it.
 */
import { expect, test } from 'vitest'

import { matchRows, readCsv, withoutRows } from './peopleCsv.ts'
import type { RegisterEntry } from './registerEntry.ts'

const ada = { line: 2, name: 'Ada Lind', email: 'ada@acme.example' }

// A first name counts as part of the whole name only as a full word: “Bo Müller” already holds
// “Bo” and stays, while “Johannsen” does not hold “Johann” and becomes “Johann Johannsen”. Cells
// missing at the end of a line, as after “Roy”, count as empty.
test.each([
  {
    what: 'Excel’s, with a byte order mark, semicolons and headings in Dutch',
    text: '\uFEFFNaam;Werkadres;Soort\r\nAda Lind;ada@acme.example;Extern\r\n',
    rows: [{ ...ada, kind: 'external' }],
  },
  {
    what: 'with the headings in another order, and one that nobody asked for',
    text: 'E-mail,Department,Name\nada@acme.example,Sales,  Ada   Lind',
    rows: [ada],
  },
  {
    what: 'made for Excel, with its separator in a line of its own',
    text: 'sep=;\r\nName;Email address\r\nAda Lind;ada@acme.example',
    rows: [{ ...ada, line: 3 }],
  },
  {
    what: 'without headings, between tabs',
    text: '\nAda Lind\tada@acme.example\tinterne\n\nBo Müller',
    rows: [
      { ...ada, kind: 'internal' },
      { line: 4, name: 'Bo Müller' },
    ],
  },
  {
    what: 'with quotes around separators and quotes',
    text: 'name,email\n"Lind, ""Ada""",ada@acme.example\n "Open',
    rows: [
      { ...ada, name: 'Lind, "Ada"' },
      { line: 3, name: 'Open' },
    ],
  },
  {
    what: 'of a personnel system, with first names in a column of their own',
    text: 'Nr;Name;Vorname;E-Mail\n1;Lind;Ada;ada@acme.example\n2;Bo Müller;Bo\n3;Johannsen;Johann\n4;Roy',
    rows: [
      ada,
      { line: 3, name: 'Bo Müller' },
      { line: 4, name: 'Johann Johannsen' },
      { line: 5, name: 'Roy' },
    ],
  },
  {
    what: 'in which no column holds the whole name',
    text: 'Voornaam\tTussenvoegsel\tAchternaam\nAda\tvan der\tLind\n\t\tBell',
    rows: [
      { line: 2, name: 'Ada van der Lind' },
      { line: 3, name: 'Bell' },
    ],
  },
  {
    what: 'of a directory, with headings in one word',
    text: 'givenName,surname,mail\nAda,Lind,ada@acme.example',
    rows: [ada],
  },
  {
    what: 'in which the whole name is cut short',
    text: 'Name;Vorname;Nachname\nA. Lind;Ada;Lind',
    rows: [{ line: 2, name: 'Ada Lind' }],
  },
  {
    what: 'with last names in a column of their own',
    text: 'Name;Achternaam\nAda van der Lind;VAN DER LIND\nBo;Müller\nCy;',
    rows: [
      { line: 2, name: 'Ada van der Lind' },
      { line: 3, name: 'Bo Müller' },
      { line: 4, name: 'Cy' },
    ],
  },
  { what: 'of headings alone', text: 'name;email', rows: [] },
])('a list $what is read', ({ text, rows }) => {
  // The key is made from the raw line and a count, so only its type is checked here; that keys
  // differ is checked below.
  expect(readCsv(text)).toEqual(rows.map((row) => ({ ...row, key: expect.any(String) })))
})

const entry = (id: string, name: string, email?: string): RegisterEntry => ({
  id,
  name,
  pseudonym: id,
  kind: 'internal',
  state: 'active',
  ...(email && { email }),
})
/**
 * Two people share a name, so that a name alone cannot decide between them. Cy has no address, so
 * a row that brings one contradicts nothing.
 */
const register = [
  entry('ada', 'Ada Lind', 'ada@acme.example'),
  entry('bo1', 'Bo Bell'),
  entry('bo2', 'Bo Bell'),
  entry('cy', 'Cy Young'),
]

// The same address settles a match whatever the name, and its case does not count. The same name
// with another address is only flagged.
test.each([
  ['A. Lindqvist,ADA@acme.example', { as: 'matched', person: { id: 'ada' } }],
  [
    'Ada Lind,other@acme.example',
    { as: 'flagged', candidates: [{ person: { id: 'ada' }, sign: 'sameName' }] },
  ],
  ['Cy Young,cy@acme.example', { as: 'matched', person: { id: 'cy' } }],
  ['Bo Bell', { as: 'flagged', candidates: [{ person: { id: 'bo1' } }, { person: { id: 'bo2' } }] }],
  ['Dee Fox', { as: 'new' }],
  [',dee@acme.example', { as: 'invalid', why: 'noName' }],
  ['Dee Fox,at home', { as: 'invalid', why: 'badEmail' }],
])('%s is matched with the register', (line, match) => {
  expect(matchRows(readCsv(line), register)).toMatchObject([match])
})

test('somebody listed twice is new once, and the second line says who it may be', () => {
  const rows = readCsv('Dee Fox\nDee Fox\nEve Hill')
  // The first row joins the people compared as row-1, after its line. A likeness to a row above is
  // never a match, only a flag.
  expect(matchRows(rows, [])).toMatchObject([
    { as: 'new' },
    { as: 'flagged', candidates: [{ person: { id: 'row-1' }, sign: 'sameName' }] },
    { as: 'new' },
  ])
  // Equal lines are told apart by how often they came before: “0 Dee Fox” and “1 Dee Fox”.
  expect(new Set(rows.map(({ key }) => key)).size).toBe(3)
})

test('lines that are done with leave the text, and the others stay as they were written', () => {
  const text = '\uFEFFname\r\nAda\r\n\r\n"Bo"\r\nCy'
  const [ada, , cy] = readCsv(text)
  expect(withoutRows(text, [ada!, cy!])).toBe('name\n\n"Bo"')
})

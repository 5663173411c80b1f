/*
 * Draws the kit's list and matrix, and a plain table to compare with each, when code outside the
 * module asks for them by name. The elements are built once at load and wait in DRAWN; the
 * functions in works render them and settle after the browser has had a chance to paint, so a
 * caller can time the awaited call. mount starts from a new root each time, while filter keeps one
 * root per name.
 */
import '../theme/base.css'
import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { type Root, createRoot } from 'react-dom/client'

import { List } from '../list/List.tsx'
import { Matrix } from '../matrix/Matrix.tsx'
import { shellTheme } from '../theme/shellTheme.ts'

const ROWS = Array.from({ length: 2000 }, (_, at) => ({
  id: `row-${at}`,
  code: `OB-${at}`,
  text: `Meter ${at} hangs at an address that nobody knows`,
  cells: { seen: `${at % 12} times`, by: 'Mira Oldenkamp', last: '12 June 2026' },
}))
/**
 * Every tenth row, 200 of 2000, as the same objects that ROWS holds.
 */
const FEW = ROWS.filter((_, at) => at % 10 === 0)
const COLUMNS = [
  { id: 'seen', label: 'Seen', width: '6rem' },
  { id: 'by', label: 'By', width: '10rem' },
  { id: 'last', label: 'Last', width: '8rem' },
]

const list = (rows: typeof ROWS) => (
  <List label="Observations" groups={[{ id: '', label: '', rows }]} columns={COLUMNS} />
)
const plainList = (rows: typeof ROWS) => (
  <table>
    <tbody>
      {rows.map(({ id, code, text, cells }) => (
        <tr key={id}>
          <td>
            <span>{code}</span> <b>{text}</b>
          </td>
          <td>{cells.seen}</td>
          <td>{cells.by}</td>
          <td>{cells.last}</td>
        </tr>
      ))}
    </tbody>
  </table>
)

const LINES = Array.from({ length: 100 }, (_, at) => ({ id: `line-${at}`, label: `Line ${at}` }))
const FEW_LINES = LINES.filter((_, at) => at % 10 === 0)
const LETTER = { show: 'R', meaning: 'responsible' }
/**
 * One function and one object serve all cells, so neither changes identity between renders.
 */
const letterOf = () => LETTER

/**
 * The columns stay at 100: all lines make 10,000 cells, the few make 1,000.
 */
const matrix = (lines: typeof LINES) => (
  <Matrix label="Duties" rowHeading="Duty" rows={lines} columns={LINES} cellOf={letterOf} />
)
const plainMatrix = (lines: typeof LINES) => (
  <table>
    <tbody>
      <tr>
        <th>Duty</th>
        {LINES.map(({ id, label }) => (
          <th key={id}>{label}</th>
        ))}
      </tr>
      {lines.map((line) => (
        <tr key={line.id}>
          <th>{line.label}</th>
          {LINES.map(({ id }) => (
            <td key={id}>R</td>
          ))}
        </tr>
      ))}
    </tbody>
  </table>
)

/** What the bench draws by name: everything first, then what a filter leaves. */
const DRAWN: Record<string, { all: ReactNode; few: ReactNode }> = {
  list: { all: list(ROWS), few: list(FEW) },
  matrix: { all: matrix(LINES), few: matrix(FEW_LINES) },
  plainMatrix: { all: plainMatrix(LINES), few: plainMatrix(FEW_LINES) },
  plainList: { all: plainList(ROWS), few: plainList(FEW) },
}

const kept = new Map<string, Root>()

const works = {
  async mount(name: string) {
    const root = newRoot()
    await draw(root, DRAWN[name]?.all)
    root.unmount()
  },
  async filter(name: string) {
    const root = kept.get(name) ?? newRoot()
    // Only the first call for a name draws everything beforehand. Each call ends with everything
    // drawn, so a later one starts from there.
    if (!kept.has(name)) await draw(root, DRAWN[name]?.all)
    kept.set(name, root)
    await draw(root, DRAWN[name]?.few)
    await draw(root, DRAWN[name]?.all)
  },
}
// Names in a module are not global, so a caller outside reaches them through window.
Object.assign(window, { works })

function newRoot(): Root {
  const place = document.createElement('div')
  // Nothing outside it is laid out anew with what is measured.
  place.style.cssText = 'position: absolute; inset: 0; overflow: auto; contain: strict'
  document.body.append(place)
  return createRoot(place)
}

/** Done once the browser has painted it. */
async function draw(root: Root, drawn: ReactNode) {
  // Commits before it returns; otherwise the frame awaited next could come before React has
  // changed the page.
  flushSync(() =>
    root.render(
      <ThemeProvider theme={shellTheme('light')}>
        <CssBaseline />
        {drawn}
      </ThemeProvider>,
    ),
  )
  // A frame callback runs before the paint, and the timeout set after it gives the paint its turn.
  await new Promise(requestAnimationFrame)
  await new Promise((painted) => setTimeout(painted))
}

/*
 * Renders each of ten ink tokens as its own name on each of six ground tokens, so that sixty pairs
 * can be compared by eye. The first item of a list names the ground and keeps the inherited
 * colour.
 */
import { tokenVar } from '../theme/tokenVariables.ts'
import { SampleRows } from './SampleRows.tsx'

const GROUNDS = ['ground', 'surface', 'surface-2', 'surface-raised', 'canvas-ground', 'card-surface'] as const
const INKS = ['ink', 'ink-2', 'accent', 'ok', 'warn', 'bad', 'info', 'exception', 'agent', 'looking'] as const

export function Inks() {
  return (
    <SampleRows title="Inks on the six grounds">
      <div className="gallery__grounds">
        {GROUNDS.map((ground) => (
          <ul key={ground} style={{ background: tokenVar(ground) }}>
            <li>{ground}</li>
            {INKS.map((ink) => (
              <li key={ink} style={{ color: tokenVar(ink) }}>
                {ink}
              </li>
            ))}
          </ul>
        ))}
      </div>
    </SampleRows>
  )
}

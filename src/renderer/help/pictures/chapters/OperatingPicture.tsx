/*
 * Shows a matrix of tasks against roles with one letter in each cell. The header and each task are
 * separate rows that share one set of column widths.
 */
import { ORGANISATION } from '../mockNames.tsx'
import { ViewBar } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const TABS = [
  'operating.tabStructure',
  'operating.tabRoles',
  'operating.tabRaci',
  'operating.tabExceptions',
  'operating.tabLibraries',
]

/**
 * Each task needs four letters, in the order of the four roles in the header; the first header
 * cell stands above the task names.
 */
const ROWS = {
  'Order the backlog': ['A', 'C', 'I', ''],
  'Plan the cycle': ['R', 'C', 'A', ''],
  'Keep it running': ['I', '', 'R', 'A'],
}
/**
 * The widths add up to 3.6 parts, so before any gaps the names get about 44 percent and each role
 * about 14. Another role means raising the repeat count too.
 */
const TRACKS = { gridTemplateColumns: '1.6fr repeat(4, 0.5fr)' }

export const OperatingPicture = () => (
  <MockScreen trail={ORGANISATION} tabs={['operating.title']} on={0} crop>
    <ViewBar items={TABS} on="operating.tabRaci" />
    <div className="mock-grid">
      <div style={TRACKS}>
        {['', 'PO', 'SM', 'Lead', 'Ops'].map((role) => (
          <span key={role}>{role}</span>
        ))}
      </div>
      {Object.entries(ROWS).map(([name, letters]) => (
        <div key={name} style={TRACKS}>
          <span>{name}</span>
          {letters.map((letter, at) => (
            <span key={at} className="mock-cell" data-letter={letter}>
              {letter || '·'}
            </span>
          ))}
        </div>
      ))}
    </div>
  </MockScreen>
)

/*
 * Shows the key strip twice: once with marks and no handlers, once with counts, colours and a
 * pressed key held in state.
 */
import { useState } from 'react'

import { KeyStrip } from '../keyStrip/KeyStrip.tsx'
import type { KeyStripValue } from '../keyStrip/keyValues.ts'
import { Row, SampleRows } from './SampleRows.tsx'

const STATUSES: readonly KeyStripValue[] = [
  { id: 'managed', label: 'Managed', mark: 'managed' },
  { id: 'partial', label: 'Partly', mark: 'partial' },
  { id: 'risk', label: 'At risk', mark: 'risk' },
]
const TEAMS = ['Contact', 'Metering', 'Billing', 'Field', 'Network', 'Sources', 'Finance', 'People']

/**
 * Position in `TEAMS` decides count and colour. Metering, at 1, gets 19 and `lens-2`; Sources, at
 * 5, gets 15 and no swatch, because spreading `false` adds no property. Reordering the names
 * therefore recolours them.
 */
export function Keys() {
  const [pressed, press] = useState<string | undefined>('Metering')
  return (
    <SampleRows title="Keys">
      <Row of="marks">
        <KeyStrip foldable all values={STATUSES} note="On: Security, Continuity" />
      </Row>
      <Row of="colours">
        <KeyStrip
          title="Owner"
          values={TEAMS.map((label, at) => ({
            id: label,
            label,
            count: 20 - at,
            ...(at < 5 && { swatch: `lens-${(at + 1) as 1 | 2 | 3 | 4 | 5}` as const }),
          }))}
          pressed={pressed}
          onPress={press}
          onKeep={() => {}}
          onClose={{ label: 'Stop colouring', press: () => {} }}
        />
      </Row>
    </SampleRows>
  )
}

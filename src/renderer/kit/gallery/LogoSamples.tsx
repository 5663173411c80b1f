/*
 * Shows the logo grid with a registered pack and one library logo, and keeps the chosen logo in
 * state.
 */
import { useState } from 'react'

import { registerLogoPack } from '../logos/logoCatalogue.ts'
import { LogoGrid } from '../logos/LogoGrid.tsx'
import { LogoLibraryProvider } from '../logos/LogoLibraryProvider.tsx'
import { RAIL_PACK } from '../logos/railPack.ts'
import { SampleRows } from './SampleRows.tsx'

// Runs once on import, so the pack is registered before the grid first renders.
registerLogoPack(RAIL_PACK)

const DRAWING =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><circle cx="12" cy="12" r="9" fill="#204060"/></svg>'
/**
 * Encoding matters: a bare `#` in `#204060` would end the data and start a URL fragment.
 */
const LIBRARY = [
  { key: 'lib:own', label: 'Own', url: `data:image/svg+xml;charset=utf-8,${encodeURIComponent(DRAWING)}` },
]

export function Logos() {
  const [value, setValue] = useState<string | undefined>('database')
  return (
    <SampleRows title="Logos">
      <LogoLibraryProvider library={LIBRARY}>
        <LogoGrid label="Logo" value={value} onChange={setValue} onRequestUpload={() => {}} maxHeight={900} />
      </LogoLibraryProvider>
    </SampleRows>
  )
}

/*
 * Draws one alert of the Material UI library for each severity, with the same words, so only the
 * theme's colours and icons differ.
 */
import Alert from '@mui/material/Alert'

import { SampleRows } from './SampleRows.tsx'

export function ReadyMadeControls() {
  return (
    <SampleRows title="Ready-made controls in our theme">
      {(['error', 'warning', 'info', 'success'] as const).map((severity) => (
        <Alert key={severity} severity={severity}>
          The folder cannot be written.
        </Alert>
      ))}
    </SampleRows>
  )
}

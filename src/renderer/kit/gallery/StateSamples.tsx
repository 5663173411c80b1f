/*
 * Shows what appears after a crash and when a part could not be loaded, using a made-up error and
 * handlers that do nothing.
 */
import { CrashPanel } from '../errors/CrashPanel.tsx'
import { PartNotLoaded } from '../lazy/PartNotLoaded.tsx'

const ignore = () => {}

export function Crash() {
  return (
    <>
      <CrashPanel
        cause={new TypeError('Cannot read properties of undefined (reading “rows”)')}
        offered={{ label: 'Report a problem', onClick: ignore }}
        controls={{ reload: ignore, copyDiagnostics: () => Promise.resolve() }}
      />
      <PartNotLoaded onRetry={ignore} />
    </>
  )
}

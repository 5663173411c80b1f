import type { FrameGiven } from '#renderer/frame/frameParts.ts'

import { OpenWorkspace } from './OpenWorkspace.tsx'
import { PlainHome } from './PlainHome.tsx'

/** The open scope, or the home that stands while none is open. */
export function AppScreen({ parts }: { parts: FrameGiven }) {
  const { project } = parts.nav
  return project ? <OpenWorkspace parts={parts} project={project} /> : <PlainHome parts={parts} />
}

import type { AppParts } from '#renderer/app/parts/appParts.ts'
import { useFrame } from '#renderer/shell/frame/usePlace.ts'

import { Home } from './Home.tsx'
import { OpenWorkspace } from './OpenWorkspace.tsx'

/** The open scope, or the home that stands while none is open. */
export function AppScreen({ parts }: { parts: AppParts }) {
  const project = useFrame(parts.frame, 'open')
  return project ? <OpenWorkspace parts={parts} project={project} /> : <Home parts={parts} />
}

import { ProjectWorkspace } from '#renderer/lazyParts.ts'
import { HomePages } from '#renderer/pages/home/HomePages.tsx'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'

import { Home, type HomeProps } from './Home.tsx'

/** The open scope, or the home that stands while none is open, with the page of the organisation over it. */
export function AppScreen(home: HomeProps) {
  const frame = useFrameStore()
  const project = useFrame(frame, 'open')
  const opening = useFrame(frame, 'opening')
  return (
    <>
      {project ? <ProjectWorkspace key={opening} project={project} /> : <Home {...home} />}
      <HomePages />
    </>
  )
}

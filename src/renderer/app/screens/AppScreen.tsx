import { ProjectWorkspace } from '#renderer/lazyParts.ts'
import { HomePages } from '#renderer/pages/home/HomePages.tsx'
import { OrganisationScreen } from '#renderer/pages/home/OrganisationScreen.tsx'
import type { OrganisationHome } from '#renderer/pages/home/state/useOrganisation.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'

/** The open scope, or the home that stands while none is open, with the page of the organisation over it. */
export function AppScreen({ home }: { readonly home: OrganisationHome }) {
  const frame = useFrameStore()
  const project = useFrame(frame, 'open')
  const opening = useFrame(frame, 'opening')
  return (
    <>
      {project ? <ProjectWorkspace key={opening} project={project} /> : <OrganisationScreen {...home} />}
      <HomePages />
    </>
  )
}

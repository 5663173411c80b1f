import type { ComponentType } from 'react'

import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { useWorkspace } from '../workspaceParts.ts'
import { DecisionsHost } from './DecisionsHost.tsx'
import { DocumentationHost, DocumentHost } from './DocumentHost.tsx'
import { ObservationsHost } from './ObservationsHost.tsx'
import { OperatingHost } from './OperatingHost.tsx'
import { PlanHost } from './PlanHost.tsx'
import { PlatformHost } from './PlatformHost.tsx'
import { PrinciplesHost } from './PrinciplesHost.tsx'
import { RoadmapHost } from './RoadmapHost.tsx'
import { ServiceHost } from './ServiceHost.tsx'

/** By the name of the page. */
const HOSTS: Readonly<Partial<Record<string, ComponentType>>> = {
  decisions: DecisionsHost,
  document: DocumentHost,
  documentation: DocumentationHost,
  observations: ObservationsHost,
  operating: OperatingHost,
  plan: PlanHost,
  platform: PlatformHost,
  principles: PrinciplesHost,
  roadmap: RoadmapHost,
  service: ServiceHost,
}

/** The page that is up over the views of the open scope. */
export function WorkspacePages() {
  const { scope, page = '' } = usePlace()
  const { project } = useWorkspace()
  const Host = scope === project.path && Object.hasOwn(HOSTS, page) ? HOSTS[page] : undefined
  return (
    Host && (
      <ShellBoundary key={page} where={page} isPage>
        <Host />
      </ShellBoundary>
    )
  )
}

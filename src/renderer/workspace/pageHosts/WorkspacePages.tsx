import type { ComponentType } from 'react'

import {
  DecisionsPage,
  ObservationsPage,
  OperatingModelPage,
  PlatformReportPage,
  PrinciplesPage,
  ServiceReportPage,
} from '#renderer/lazyParts.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

import { useWorkspace } from '../workspaceParts.ts'
import { DocumentationHost, DocumentHost } from './DocumentHost.tsx'
import { PlanHost, RoadmapHost } from './PlanHosts.tsx'

/** By the name of the page. */
const HOSTS: Readonly<Partial<Record<string, ComponentType>>> = {
  decisions: DecisionsPage,
  document: DocumentHost,
  documentation: DocumentationHost,
  observations: ObservationsPage,
  operating: OperatingModelPage,
  plan: PlanHost,
  platform: PlatformReportPage,
  principles: PrinciplesPage,
  roadmap: RoadmapHost,
  service: ServiceReportPage,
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

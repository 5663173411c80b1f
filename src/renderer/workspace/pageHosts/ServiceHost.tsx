import { ServiceReportPage } from '#renderer/lazyParts.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** Who uses a service, and what it rests on. */
export function ServiceHost() {
  const { pages } = useWorkspace()
  return <ServiceReportPage onOpen={pages.openDocumentation} />
}

import { PlatformReportPage } from '#renderer/lazyParts.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** What rests on a platform. */
export function PlatformHost() {
  const { pages } = useWorkspace()
  return <PlatformReportPage onOpen={pages.openDocumentation} />
}

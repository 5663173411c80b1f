import { originOf } from '#desktop/addresses.ts'
import type { Runtime } from '#desktop/runtime.ts'

import { log } from '../log/hostLog.ts'
import { policyForDocument } from '../schemes/contentPolicy.ts'
import { drawingFiles } from '../schemes/drawingScheme.ts'
import { pageFiles } from '../schemes/pageScheme.ts'
import { fileResponse } from '../schemes/servedFile.ts'
import type { Application } from './application.ts'
import { type DesktopHook, hookOrigins } from './desktopHooks.ts'

export function servePages(
  runtime: Pick<Runtime, 'serve'>,
  { pages, drawingEditor }: Application,
  hooks: readonly DesktopHook[],
): void {
  const drawing = drawingFiles(drawingEditor, originOf('drawing'), log)
  const policy = policyForDocument(log)
  const app = pageFiles(pages, () => policy(hookOrigins(hooks)))
  runtime.serve('drawing', ({ url }) => fileResponse(drawing, url))
  runtime.serve('app', ({ url }) => fileResponse(app, url))
}

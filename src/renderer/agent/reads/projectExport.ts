/*
 * Gives the open scope either as its stored JSON or, for any other format, as Markdown text.
 */
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, json, text } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { exportMarkdown } from './markdownExport.ts'

export async function projectExport(
  { format }: CallArguments<'project.export'>,
  view: ReadView,
): Promise<AgentAnswer> {
  // Returns before the register is asked, so people stay the references that the records hold.
  if (format === 'json') return json(storedForm(view.model))
  // A register that does not read leaves people with their ids.
  return text(exportMarkdown(view, await view.register().catch(() => undefined)))
}

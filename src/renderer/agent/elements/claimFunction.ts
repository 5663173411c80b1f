import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { claimCommand } from '#renderer/model/sheets/claimCommand.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { sheetAsked } from '../writes/viewAsked.ts'

type Asked = CallArguments<'function.claim'>

/** Takes up a function of a scope above, as a person does on the sheet of this one. */
export function claimFunction(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const { model, scope, tree } = view
  const functionId = args.id ?? ''
  const index = tree.index()
  const claim = { index, scope, model: storedForm(model), functionId }
  const first = claimCommand(claim)
  const { name, master: claimedFrom } = index.lookup(functionId) ?? {}
  if ('already' in first) return json({ id: functionId, name, claimedFrom, already: true })
  if ('refused' in first) return refusal(first, functionId, view)

  const sheet = first.parentId === undefined ? sheetOf(args, view) : undefined
  if (sheet && 'refusal' in sheet) return sheet
  const plan = sheet ? claimCommand({ ...claim, sheetId: sheet.id }) : first
  if (!('command' in plan)) return refused('agent.stale', functionId)
  const { parentId, drawnOn, adopted: filedUnder } = plan
  return prepared(plan.command, {
    id: functionId,
    name,
    claimedFrom,
    ...given({ parentId, drawnOn, filedUnder }),
  })
}

function refusal(
  plan: Extract<ReturnType<typeof claimCommand>, { readonly refused: string }>,
  id: string,
  { model }: WriteView,
): AgentRefusal {
  // A function that was added here since the tree was last read is not known there yet.
  if (plan.refused === 'claim.unknown') {
    return model.elements.has(id)
      ? refused('claim.definedHere', id)
      : refused('agent.unknownId', `function ${id}`)
  }
  return refused(plan.refused, plan.detail ?? id)
}

/** The sheet to draw it on; nothing where the scope has none. */
function sheetOf(args: Asked, view: WriteView): Diagram | AgentRefusal | undefined {
  if (args.diagramId) return sheetAsked(args, view)
  const sheets = [...view.model.diagrams.values()].filter(({ kind }) => kind === 'sheet')
  if (sheets.length < 2) return sheets[0]
  const named = sheets.map(({ id, name }) => `${id} (${name})`).join(', ')
  return refused(
    'agent.badArguments',
    `this scope has ${sheets.length} sheets: pass diagramId, one of ${named}`,
  )
}

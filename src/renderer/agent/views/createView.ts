/*
 * Prepares a new view, or leads back to the container view an application already has. The kind
 * decides the path: container views need an application, drawings may be about an element, and the
 * other kinds need only a name. All new diagrams end in made, which wraps them in one command and
 * an answer. An existing container view gets an empty command instead.
 */
import { findContainerDiagram, seedContainerDiagram } from '#renderer/model/boards/containerBoards.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { type Diagram, toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { newView } from '#renderer/model/views/newViews.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { nameArgument } from '../calls/argumentReaders.ts'
import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { missing } from '../writes/wrong.ts'

type Asked = CallArguments<'diagram.create'>

/** A new view, which also comes on screen. */
export function createView(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const { kind } = args
  if (!kind) return missing('kind')
  // This comes before the name is read, since a container view gets its name from the application
  // and needs none in the call.
  if (kind === 'container') return insideApplication(args, view)
  const name = nameArgument(args.name)
  // Anything but a string is the refusal for a bad name and goes back as it is.
  if (typeof name !== 'string') return name
  if (kind === 'drawing') return drawing(args, name, view)

  return made(newView(kind, startIn(view), { name }), {})
}

const startIn = ({ model, makeId, translate }: WriteView) => ({
  model: storedForm(model),
  makeId,
  s: translate,
})

function made(diagram: Diagram, said: object): Prepared {
  const { id, kind, name } = diagram
  return prepared({ type: 'diagram.create', diagram }, { id, kind, name, ...said }, id)
}

function drawing({ elementId, level }: Asked, name: string, view: WriteView): Prepared | AgentAnswer {
  // The element is optional, but one that is named has to be in the model.
  if (elementId && !view.model.elements.has(elementId)) {
    return refused('agent.unknownId', `element ${elementId}`)
  }
  // Null and an empty id both become undefined, so the drawing is then about no element.
  const about = { elementId: elementId || undefined }
  const diagram = newView('drawing', startIn(view), { name, ...about })
  // The level goes onto the diagram only as a value or undefined, while the answer repeats it as
  // asked, null included.
  return made({ ...diagram, ...given({ c4Level: level ?? undefined }) }, { ...about, level })
}

/** An application has one view of its inside, which is shown again where it is there. */
function insideApplication({ applicationId }: Asked, view: WriteView): Prepared | AgentAnswer {
  if (!applicationId) return refused('agent.badArguments', '"applicationId" is required for a container view')
  const model = storedForm(view.model)
  const held = findContainerDiagram(model, applicationId)
  // A held view counts only while its application is among the open elements; otherwise the call
  // goes on to seeding.
  if (held && view.model.elements.has(applicationId)) {
    const { id, kind, name } = held
    // The empty transaction changes nothing, yet the answer still carries the id and says that the
    // view existed.
    return prepared(transaction([]), { id, kind, name, existed: true }, id)
  }
  const name = (application: string) => view.translate('shell.containerDiagram', { name: application })
  // No seed means that no view can be made for this id, which is answered as an unknown element.
  const seed = seedContainerDiagram(model, applicationId, { id: view.makeId('cd'), name })
  return seed
    ? made(toDiagram(seed), { applicationId })
    : refused('agent.unknownId', `element ${applicationId}`)
}

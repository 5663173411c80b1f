import { imagesUsedIn } from '#renderer/model/documents/imagesUsedIn.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { imageNameKey, imageReference } from '#renderer/model/pictures/pictureNames.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { AgentSession } from '../session/agentSession.ts'

/** The pictures of the open scope, with the texts that show each. */
export function listImages(_args: unknown, session: AgentSession): AgentAnswer {
  const { elements, decisions = [], transitions = [] } = storedForm(session.indexed())
  const documents = [
    ...elements.map(({ name, description }) => ({ label: name, images: imagesUsedIn(description) })),
    ...decisions.map(({ title, body }) => ({ label: title, images: imagesUsedIn(body) })),
    ...transitions.map((plan) => ({ label: transitionLabel(plan), images: imagesUsedIn(plan.body) })),
  ]
  return json({
    images: session.images().map(({ name, contentAddress, size }) => ({
      file: name,
      reference: imageReference(name),
      contentAddress,
      bytes: size,
      usedBy: documents.filter(({ images }) => images.has(imageNameKey(name))).map(({ label }) => label),
    })),
  })
}

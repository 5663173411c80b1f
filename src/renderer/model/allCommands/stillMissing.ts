import { type Command, partsOf } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { apply } from './applyCommand.ts'

/** The parts of an inverse that still put something back, where some of it may stand again by now. */
export function stillMissing(inverse: Command, now: Model): readonly Command[] {
  let model = now
  return partsOf(inverse).flatMap((part) => {
    const back = { ...part, put: true }
    const answer = apply(model, back)
    if (!answer.ok) return []
    model = answer.model
    return [back]
  })
}

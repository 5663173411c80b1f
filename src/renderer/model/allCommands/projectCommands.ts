import { type CommandRow, NOTHING, ok, refused, unreadable } from '../commands/command.ts'
import { type Patch, patched } from '../commands/recordChanges.ts'
import { patchWrites } from '../commands/writeKeys.ts'
import { aspectScalesRefusal } from '../kinds/aspectScales.ts'
import { type Model, MODEL_SETTINGS, type ModelFields } from '../kinds/workingModel.ts'

const settings: CommandRow<{ type: string; patch: Patch<ModelFields> }> = {
  carries: { patch: true },
  patch: {
    keys: MODEL_SETTINGS,
    row: (model) => model,
  },
  writes: ({ patch }) => patchWrites('project', patch),
  apply(model, { patch }, { meta, put }) {
    const { record, inverse } = patched<Model>(model, patch)
    if (record === model) return ok(model, NOTHING)
    if (typeof record.name !== 'string') return unreadable
    if (!put && patch.aspectScales !== undefined && aspectScalesRefusal(patch.aspectScales)) {
      return refused('command.badScale')
    }
    return ok(record, { type: 'project.settings', patch: inverse }, meta)
  },
}

/** The model's own fields. */
export const PROJECT_COMMANDS = { 'project.settings': settings }

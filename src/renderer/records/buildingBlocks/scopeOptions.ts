import type { Option } from '#renderer/kit/fields/optionKeys.ts'
import type { ScopeChoice } from '#renderer/model/treeIndex/topics.ts'
import type { Translate } from '#shared/words/interpolate.ts'

const INDENT = '\u00a0\u00a0'

/** Scopes to choose from, moved in by how deep they lie. */
export function scopeOptions(choices: readonly ScopeChoice[], t: Translate): Option[] {
  return choices.map(({ path, name, depth, topic }) => ({
    value: path,
    label: `${INDENT.repeat(depth)}${name}${topic ? ` (${t('blocks.placeTopic')})` : ''}`,
  }))
}

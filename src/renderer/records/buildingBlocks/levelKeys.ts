import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { nextLevel } from '#renderer/model/buildingBlocks/blockFields.ts'
import type { LevelWords } from '#renderer/model/buildingBlocks/blockWords.ts'
import { BLOCK_LEVELS, type BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** The keys that set a level: its number, and the space bar one more. */
export const LEVEL_KEYS: readonly string[] = [' ', ...BLOCK_LEVELS.map(String)]

export function levelFor(key: string, held: BlockLevel): BlockLevel | undefined {
  return key === ' ' ? nextLevel(held) : BLOCK_LEVELS.find((level) => String(level) === key)
}

export function levelMenu(
  words: LevelWords,
  held: BlockLevel,
  set: (level: BlockLevel) => void,
  t: Translate,
): MenuEntry[] {
  return BLOCK_LEVELS.map((level) => ({
    label: t(words[level]),
    radio: true,
    checked: level === held,
    onSelect: () => set(level),
  }))
}

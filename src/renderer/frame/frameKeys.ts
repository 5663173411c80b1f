import { acceleratorName, isMac } from '#shared/words/keyNames.ts'
import type { Language } from '#shared/words/languages.ts'

/** What the frame answers by key beside the commands of the menus, each with the text key of its words. */
export const FRAME_KEYS = {
  search: { label: 'frame.find', key: 'CmdOrCtrl+K' },
  tree: { label: 'frame.treeToggle', key: 'CmdOrCtrl+\\' },
  redo: { label: 'menu.redo', key: 'CmdOrCtrl+Y' },
  leave: { label: 'frame.keyLeave', key: 'Escape' },
} as const

export function frameKeyName(of: keyof typeof FRAME_KEYS, language: Language): string {
  return acceleratorName(FRAME_KEYS[of].key, isMac(), language)
}

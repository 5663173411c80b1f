import type { ReactNode } from 'react'

import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'

/** One step that a record offers: a button in its reader, a row in its menus. */
export interface RecordAction {
  /** Unique among the steps of one record. */
  readonly key: string
  readonly icon: ReactNode
  readonly label: string
  readonly tip: string
  readonly onClick: () => void
  /** Why it cannot be taken now. The step stays where it is and says this, in the reader and in menus alike. */
  readonly refused?: string | undefined
  /** What to do next with the record. */
  readonly primary?: boolean
  /** Needed now and then: behind the everyday steps, and first to go into the menu. */
  readonly occasional?: boolean
  /** Asks something first. */
  readonly opensDialog?: boolean
  readonly danger?: boolean
  readonly testId?: string
  readonly guide?: string
}

/** The steps as rows of a menu: the everyday ones, those given beside them, then the occasional ones. */
export function toMenu(
  actions: readonly RecordAction[],
  steps: readonly MenuEntry[] = [],
): readonly MenuEntry[] {
  const head = [...actions.filter(({ occasional }) => !occasional).map(menuRow), ...steps]
  const tail = actions.filter(({ occasional }) => occasional).map(menuRow)
  return head.length > 0 && tail.length > 0 ? [...head, { line: true }, ...tail] : [...head, ...tail]
}

function menuRow({ label, onClick, refused, opensDialog, danger, guide }: RecordAction): MenuEntry {
  return {
    label: opensDialog ? `${label}…` : label,
    onSelect: onClick,
    refused,
    final: danger,
    'data-guide': guide,
  }
}

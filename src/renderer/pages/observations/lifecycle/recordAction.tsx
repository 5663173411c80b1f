import type { ReactNode } from 'react'

import { PencilIcon, TrashIcon, UndoIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { ScopeIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { Translate } from '#shared/words/interpolate.ts'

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

/** The size of the drawing before a step's words. */
export const ACTION_ICON = 14

/** The steps as rows of a menu: the everyday ones, those given beside them, then the occasional ones. */
export function toMenu(
  actions: readonly RecordAction[],
  steps: readonly MenuEntry[] = [],
): readonly MenuEntry[] {
  const head = [...actions.filter(({ occasional }) => !occasional).map(menuRow), ...steps]
  const tail = actions.filter(({ occasional }) => occasional).map(menuRow)
  // The menu itself parts what ends a record from the rest.
  const isParted = head.length > 0 && actions.some(({ occasional, danger }) => occasional && !danger)
  return isParted ? [...head, { line: true }, ...tail] : [...head, ...tail]
}

function menuRow({ label, onClick, refused, opensDialog, danger, guide, testId }: RecordAction): MenuEntry {
  return {
    label: opensDialog ? `${label}…` : label,
    onSelect: onClick,
    refused,
    final: danger,
    'data-guide': guide,
    'data-testid': testId,
  }
}

interface Offered {
  readonly tip: string
  readonly t: Translate
  readonly onClick: () => void
}

export function deleteAction({ tip, t, onClick }: Offered): RecordAction {
  return {
    key: 'delete',
    icon: <TrashIcon size={ACTION_ICON} />,
    label: t('observation.delete'),
    tip: t(tip),
    onClick,
    occasional: true,
    opensDialog: true,
    danger: true,
    testId: 'record-delete',
  }
}

/** Takes back at once that a record was archived or dropped. */
export function restoreAction({
  tip,
  t,
  onClick,
  testId,
}: Offered & { readonly testId: string }): RecordAction {
  return {
    key: 'restore',
    icon: <UndoIcon size={ACTION_ICON} />,
    label: t('observation.restore'),
    tip: t(tip),
    onClick,
    testId,
  }
}

export function openScopeAction(scope: string, t: Translate, onClick: () => void): RecordAction {
  return {
    key: 'open-scope',
    icon: <ScopeIcon size={ACTION_ICON} />,
    label: t('observation.openScope', { scope }),
    tip: t('observation.tipOpenScope'),
    onClick,
    testId: 'record-open-scope',
  }
}

/** Opens the record for writing. */
export function editAction({ tip, t, onClick }: Offered): RecordAction {
  return {
    key: 'edit',
    icon: <PencilIcon size={ACTION_ICON} />,
    label: t('observation.edit'),
    tip: t(tip),
    onClick,
    testId: 'reader-edit',
  }
}

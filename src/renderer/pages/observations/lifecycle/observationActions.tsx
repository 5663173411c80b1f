import {
  ArchiveIcon,
  CheckIcon,
  EyeIcon,
  LinkIcon,
  MergeIcon,
  UndoIcon,
} from '#renderer/kit/icons/ActIcons.tsx'
import { ScopeIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import { ACTION_ICON, deleteAction, type RecordAction } from './recordAction.tsx'

interface ObservationSteps {
  /** The person may change the record itself. */
  readonly own: boolean
  /** May say that it was seen again, and why. */
  readonly mayAdd: boolean
  readonly noted: boolean
  readonly explained: boolean
  /** The name of its scope. */
  readonly scope: string
  readonly t: Translate
  readonly onSeenAgain: () => void
  readonly onLink?: (() => void) | undefined
  readonly onNote?: (() => void) | undefined
  readonly onUnnote?: (() => void) | undefined
  readonly onMerge?: (() => void) | undefined
  readonly onMove?: (() => void) | undefined
  readonly onArchive: () => void
  readonly onDelete: () => void
}

export function observationActions(o: ObservationSteps): RecordAction[] {
  const { own, mayAdd, t } = o
  const actions: RecordAction[] = []
  if (mayAdd) {
    actions.push({
      key: 'seen',
      icon: <EyeIcon size={ACTION_ICON} />,
      label: t('observation.seenAgain'),
      tip: t('observation.tipSeen'),
      onClick: o.onSeenAgain,
      opensDialog: true,
      testId: 'observation-seen-again',
      guide: 'observation.seenAgain',
    })
  }
  if (mayAdd && o.onLink) {
    actions.push({
      key: 'cause',
      icon: <LinkIcon size={ACTION_ICON} />,
      label: t('observation.actAskWhy'),
      tip: t('observation.tipCause', { scope: o.scope }),
      onClick: o.onLink,
      primary: true,
      opensDialog: true,
      testId: 'observation-cause',
      guide: 'observation.cause',
    })
  }
  if (mayAdd && o.noted && o.onUnnote) {
    actions.push({
      key: 'unnote',
      icon: <UndoIcon size={ACTION_ICON} />,
      label: t('observation.actUnnote'),
      tip: t('observation.tipUnnote'),
      onClick: o.onUnnote,
      occasional: true,
      testId: 'observation-unnote',
    })
  } else if (mayAdd && !o.noted && !o.explained && o.onNote) {
    actions.push({
      key: 'note',
      icon: <CheckIcon size={ACTION_ICON} />,
      label: t('observation.actNote'),
      tip: t('observation.tipNote'),
      onClick: o.onNote,
      occasional: true,
      opensDialog: true,
      testId: 'observation-note',
    })
  }
  if (o.onMerge) {
    actions.push({
      key: 'merge',
      icon: <MergeIcon size={ACTION_ICON} />,
      label: t('observation.actMerge'),
      tip: t('observation.tipMerge'),
      onClick: o.onMerge,
      occasional: true,
      opensDialog: true,
      testId: 'observation-merge',
      guide: 'observation.merge',
    })
  }
  if (own && o.onMove) {
    actions.push({
      key: 'move',
      icon: <ScopeIcon size={ACTION_ICON} />,
      label: t('observation.actMove'),
      tip: t('observation.tipMove'),
      onClick: o.onMove,
      occasional: true,
      opensDialog: true,
      testId: 'observation-move',
      guide: 'observation.move',
    })
  }
  if (!own) return actions
  return [
    ...actions,
    {
      key: 'archive',
      icon: <ArchiveIcon size={ACTION_ICON} />,
      label: t('observation.actArchive'),
      tip: t('observation.tipArchive'),
      onClick: o.onArchive,
      occasional: true,
      opensDialog: true,
      testId: 'observation-archive',
    },
    deleteAction({ tip: 'observation.tipDelete', t, onClick: o.onDelete }),
  ]
}

import {
  CheckIcon,
  DeeperIcon,
  MakeCauseIcon,
  MakeRootIcon,
  MergeIcon,
} from '#renderer/kit/icons/ActIcons.tsx'
import { GlobeIcon, ScopeIcon, SolutionIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import type { LinkRequest } from '../readers/readerContext.ts'
import { ACTION_ICON, deleteAction, type RecordAction } from './recordAction.tsx'

interface CauseSteps {
  readonly root: boolean
  readonly verified: boolean
  /** May say why it is so. */
  readonly mayAdd: boolean
  /** The person may change the record itself. */
  readonly own: boolean
  readonly mayPropose: boolean
  /** Its code now, and the one it would bear as a root cause, or as one no more. */
  readonly label: string
  readonly flipped: string
  /** The links into another scope that it offers. */
  readonly across: readonly ('local' | 'org')[]
  /** The name of the open scope. */
  readonly here: string
  readonly t: Translate
  readonly onLink?: ((mode: Exclude<LinkRequest['mode'], 'cause'>) => void) | undefined
  readonly onPropose: () => void
  readonly onRoot?: (() => void) | undefined
  readonly onMerge?: (() => void) | undefined
  readonly onVerify: () => void
  readonly onDelete: () => void
}

export function causeActions(o: CauseSteps): RecordAction[] {
  const { root, verified, mayAdd, t } = o
  const actions: RecordAction[] = []
  const { onLink } = o
  if (mayAdd && !root && onLink) {
    actions.push({
      key: 'deeper',
      icon: <DeeperIcon size={ACTION_ICON} />,
      label: t('observation.actAskWhy'),
      tip: t('observation.tipDeeper'),
      onClick: () => onLink('deeper'),
      primary: true,
      opensDialog: true,
      testId: 'cause-deeper',
    })
  }
  if (root && o.mayPropose) {
    actions.push({
      key: 'solution',
      icon: <SolutionIcon size={ACTION_ICON} />,
      label: t('observation.actSolution'),
      tip: t('observation.tipSolution'),
      onClick: o.onPropose,
      primary: true,
      opensDialog: true,
      testId: 'cause-solution',
      guide: 'solutions.new',
    })
  }
  if (mayAdd && o.onRoot) {
    const names = { label: o.label, next: o.flipped }
    actions.push({
      key: 'root-toggle',
      icon: root ? <MakeCauseIcon size={ACTION_ICON} /> : <MakeRootIcon size={ACTION_ICON} />,
      label: t(root ? 'observation.notRootAfterAll' : 'observation.thisIsRoot'),
      tip: t(root ? 'observation.tipMakeCause' : 'observation.tipMakeRoot', names),
      onClick: o.onRoot,
      opensDialog: true,
      testId: 'cause-root-toggle',
      guide: 'cause.root',
    })
  }
  actions.push(...(onLink ? o.across.map((mode) => acrossAction(mode, o, onLink)) : []))
  if (o.onMerge) {
    actions.push({
      key: 'merge',
      icon: <MergeIcon size={ACTION_ICON} />,
      label: t('observation.actMerge'),
      tip: t('observation.tipMergeCause'),
      onClick: o.onMerge,
      occasional: true,
      opensDialog: true,
      testId: 'cause-merge',
    })
  }
  if (!o.own) return actions
  return [
    ...actions,
    {
      key: 'verify',
      icon: <CheckIcon size={ACTION_ICON} />,
      label: t(verified ? 'observation.unverify' : 'observation.actVerify'),
      tip: t(verified ? 'observation.tipAssumed' : 'observation.tipVerify'),
      onClick: o.onVerify,
      opensDialog: !verified,
      testId: 'cause-verify',
    },
    deleteAction({ tip: 'observation.tipDeleteCause', t, onClick: o.onDelete }),
  ]
}

function acrossAction(
  mode: 'local' | 'org',
  { here, t }: CauseSteps,
  onLink: NonNullable<CauseSteps['onLink']>,
): RecordAction {
  const link = { onClick: () => onLink(mode), opensDialog: true }
  return mode === 'org'
    ? {
        ...link,
        key: 'org',
        icon: <GlobeIcon size={ACTION_ICON} />,
        label: t('observation.actOrg'),
        tip: t('observation.tipOrg', { scope: here }),
        testId: 'cause-org',
      }
    : {
        ...link,
        key: 'local',
        icon: <ScopeIcon size={ACTION_ICON} />,
        label: t('observation.actLocal'),
        tip: t('observation.tipLocal'),
        testId: 'cause-local',
      }
}

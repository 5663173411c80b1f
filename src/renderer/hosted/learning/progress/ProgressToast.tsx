import './progressToast.css'
import { useEffect } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PassingToast } from '#renderer/kit/notices/PassingToast.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import { boxOf, CARD } from '../guide/sightOf.ts'
import { useLooked } from '../guide/useLooked.ts'
import { pathBadge } from '../paths/badges.ts'
import { badgeName } from './badgeWall.ts'
import type { ProgressClient } from './progressClient.ts'
import { runningOf } from './runningStep.ts'

const STAYS_MS = 8000
/** The corner that it takes, with a long name. */
const TOAST = { width: 480, height: 72 }

export interface ProgressToastProps {
  progress: Pick<ProgressClient, 'dismiss' | 'now' | 'toast'>
  ms?: number
}

/** Says which badges have just been earned. Its caller draws it again when the progress moves. */
export function ProgressToast({ progress, ms = STAYS_MS }: ProgressToastProps) {
  const { t } = useStrings()
  const badges = progress.toast()
  const answer = progress.now()
  const running = runningOf(answer)
  // The end of a path says by itself what it earned.
  const saidThere = running?.step.kind === 'recap' ? pathBadge(running.path.id) : undefined
  const told = answer?.scoringHidden ? [] : (badges ?? []).filter((badge) => badge !== saidThere)
  const sentence = toastSays(told, t)
  const place = useLooked(clearOfGuide)
  const isUnsaid = badges !== undefined && sentence === undefined
  useEffect(() => {
    if (isUnsaid) progress.dismiss()
  }, [isUnsaid, progress])

  return (
    <div role="status" className="hosted-earned" style={place}>
      {sentence && (
        <PassingToast toast={{ key: 0, message: sentence }} duration={ms} onClose={progress.dismiss}>
          <IconButton size="small" label={t('hosted.progress.toast.close')} onClick={progress.dismiss}>
            <CloseIcon size={14} />
          </IconButton>
        </PassingToast>
      )}
    </div>
  )
}

/** The card of a path rests in the same corner, often right under what it points at: neither is to be hidden. */
function clearOfGuide(): { readonly bottom?: number } {
  const cards = [...document.querySelectorAll(CARD)].map(boxOf)
  const rings = [...document.querySelectorAll('.guide-ring')].map(boxOf)
  // Of a whole board enough is left beside the notice.
  const kept = [...cards, ...rings.filter(({ height }) => height < innerHeight / 2)]
  const foot = kept
    .toSorted((one, other) => other.y + other.height - (one.y + one.height))
    .reduce((low, { x, y, width, height }) => {
      const isUnder = x + width > innerWidth - TOAST.width && y + height > low - TOAST.height
      return isUnder ? Math.min(low, y) : low
    }, innerHeight)
  return foot < innerHeight ? { bottom: innerHeight - foot + 8 } : {}
}

export function toastSays(badges: readonly string[], s: Translate): string | undefined {
  const names = badges.flatMap((badge) => badgeName(badge, s) ?? [])
  const [first] = names
  if (first === undefined) return undefined
  return names.length === 1
    ? s('hosted.progress.toast.one', { badge: first })
    : s('hosted.progress.toast.other', { count: names.length, badges: names.join(', ') })
}

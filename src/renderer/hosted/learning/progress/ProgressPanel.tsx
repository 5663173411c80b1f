import './progressPanel.css'
import { useRef } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { rovedIndex } from '#renderer/kit/tabs/rovedIndex.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'

import { olderLine } from '../../olderServer/lackWords.ts'
import { roleKey, shownRole } from '../../signIn/grants.ts'
import { PersonMenu } from '../../signIn/PersonMenu.tsx'
import { type HostedPage, LEARN_PAGE } from '../../source/hostedPage.ts'
import { stepsOf } from '../paths/learningPath.ts'
import { offeredPaths } from '../paths/pathList.ts'
import { pathKey } from '../paths/pathWords.ts'
import { Avatar } from './Avatar.tsx'
import { levelName, pointsWords } from './challengeWords.ts'
import { continuing, nextOf } from './pathOrder.ts'
import type { ProgressClient } from './progressClient.ts'
import { ringOf } from './ProgressFace.tsx'

export interface ProgressPanelProps extends Pick<SourceScreenProps, 'open'> {
  page: HostedPage
  close: () => void
}

/** Who is signed in, how far they are, and what they can do about either. */
export function ProgressPanel({ page, open, close }: ProgressPanelProps) {
  const { t } = useStrings()
  useDrawnOn(page.moved.add)
  const panel = useRef<HTMLDivElement>(null)
  usePageKeys('beforeControls', (press) => panel.current && roveControls(press, panel.current))
  const inside = page.current.connected()
  const standing = inside?.signedIn?.standing()
  const who = standing?.asked ? standing.who : undefined
  const progress = who && inside?.progress
  const answer = progress?.now()
  const isCounted = answer?.counted === true && !progress?.failed()
  const name = who?.name ?? inside?.name ?? ''
  const role = who && t(roleKey(shownRole(who)))
  const older = olderLine(inside?.speaking?.(), t)
  const isHidden = answer?.scoringHidden === true

  const turnScoring = () => void progress?.hideScoring(!isHidden)
  const learning: readonly MenuEntry[] =
    progress && isCounted
      ? [
          {
            label: t(isHidden ? 'hosted.account.learnOnly' : 'hosted.account.learn'),
            onSelect: () => open({ scope: '', page: LEARN_PAGE }, { by: 'provider' }),
          },
          {
            label: t(isHidden ? 'hosted.learn.page.show' : 'hosted.learn.page.hide'),
            onSelect: turnScoring,
          },
          { line: true },
        ]
      : []
  return (
    <div ref={panel} role="dialog" aria-label={t('hosted.account.menu')} className="hosted-person">
      <header>
        <Avatar label={name} size={36} ring={ringOf(answer)} nobody={!who} />
        <div>
          <h2>{name}</h2>
          <small>{role ?? t(inside?.signedIn ? 'hosted.progress.nobody' : 'shell.sourceTipBrowser')}</small>
        </div>
      </header>
      {older && <p>{older}</p>}
      {progress?.failed() && <p>{t('hosted.progress.unread')}</p>}
      {answer && !answer.counted && <p>{t('hosted.progress.notCounted')}</p>}
      {isCounted && !isHidden && (
        <p className="hosted-person__level">
          <span>
            {t('hosted.account.levelLine', {
              number: answer.level.number,
              name: levelName(answer.level.number, t),
              points: pointsWords(answer.points, t),
            })}
          </span>
          <span>{t('hosted.account.onlyYou')}</span>
        </p>
      )}
      {progress && isCounted && <NextPath progress={progress} close={close} />}
      <PersonMenu
        label={role === undefined ? name : t('hosted.signedInAs', { name, role })}
        entries={[...learning, ...page.personEntries()]}
        onClose={close}
        stays={turnScoring}
      />
    </div>
  )
}

/** The menu alone would leave out the press above it that starts a path, and hears nothing once a name is pressed. */
function roveControls(press: KeyboardEvent, panel: HTMLElement): void {
  const focused = document.activeElement
  if (keyClaimed(press) || press.key === 'ArrowLeft' || press.key === 'ArrowRight') return
  if (!focused || !(panel.contains(focused) || focused.contains(panel))) return
  const controls = [...panel.querySelectorAll<HTMLElement>('button, [role^="menuitem"]')]
  const at = controls.findIndex((control) => control === focused)
  // From none of them the way up begins at the last.
  const next = rovedIndex(press.key, at < 0 && press.key === 'ArrowUp' ? 0 : at, controls.length)
  if (next === undefined) return
  claimKey(press)
  controls[next]?.focus()
}

/** The path to go on with, or to begin. */
function NextPath({ progress, close }: { progress: ProgressClient; close: () => void }) {
  const { t } = useStrings()
  const offered = offeredPaths(progress.now())
  const underWay = continuing(offered)
  const next = underWay ?? nextOf(offered)
  if (!next) return null
  const { path, where } = next
  const name = t(pathKey(path.id, 'name'))
  return (
    <div className="hosted-person__next">
      <div>
        <strong>{name}</strong>
        <small>{standing()}</small>
      </div>
      <Button
        size="small"
        variant="primary"
        aria-label={t(underWay ? 'hosted.progress.path.resumeNamed' : 'hosted.progress.path.startNamed', {
          name,
        })}
        onClick={() => {
          close()
          void progress.move({ move: 'start', path: path.id })
        }}
      >
        {t(underWay ? 'hosted.progress.path.resume' : 'hosted.progress.path.start')}
      </Button>
    </div>
  )

  function standing(): string {
    if (!underWay) return t(next === offered[0] ? 'hosted.account.newHere' : 'hosted.account.suggested')
    const { at, count } = stepsOf(path, where.done)
    return t(where.state === 'paused' ? 'hosted.learn.pausedAt' : 'hosted.learn.openAt', {
      number: at,
      count,
    })
  }
}

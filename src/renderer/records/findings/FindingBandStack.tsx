import { useEffect } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type BandProps, BandStack } from '#renderer/kit/pages/Band.tsx'
import { FOUND_WHERE_OPEN } from '#renderer/model/findings/checksByCategory.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { WalkedFinding } from '#shared/places/place.ts'
import { plural } from '#shared/words/translate.ts'

import { type OpenableInstance, walkable, walkedFrom, walkTo } from './checkWalk.ts'
import { useHomeChecks } from './useHomeChecks.ts'

type StackedBand = BandProps & { id: string }

export interface FindingBandStackProps {
  readonly walk: WalkedFinding
  readonly others: readonly StackedBand[]
}

/** Keeps a check in view over the screens on which its findings are put right, and leads from one to the next. */
export function FindingBandStack(props: FindingBandStackProps) {
  const { page } = usePlace()
  const choose = useChoose()
  const isBack = page === 'checks'
  useEffect(() => {
    if (isBack) choose({ finding: undefined })
  }, [isBack, choose])
  return isBack ? <BandStack bands={props.others} /> : <WalkBands {...props} />
}

function WalkBands({ walk, others }: FindingBandStackProps) {
  const band = useWalkBand(walk)
  const isAgents = ({ tone }: StackedBand) => tone === 'agent'
  const bands = band
    ? [...others.filter(isAgents), band, ...others.filter((other) => !isAgents(other))]
    : others
  return <BandStack bands={bands} />
}

/** Nothing while nobody can say whether the finding still stands. */
function useWalkBand(walk: WalkedFinding): StackedBand | undefined {
  const { t } = useStrings()
  const { moves } = useParts()
  const choose = useChoose()
  const row = useHomeChecks(walk.home, { whole: FOUND_WHERE_OPEN.has(walk.check) })
    ?.categories.flatMap(({ rows }) => rows)
    .find(({ key }) => key === walk.check)
  if (!row?.counted) return undefined

  const { entry } = row
  const found = walkable(row)
  const at = found.findIndex(({ id }) => id === walk.id)
  const stepTo = (instance?: OpenableInstance) => instance && (() => moves.go(walkTo(instance, walk.home)))
  const leave = (back: 'plain' | 'quiet') => (
    <>
      <Button size="small" variant={back} onClick={() => moves.go(walkedFrom(walk))}>
        {t('checks.band.back')}
      </Button>
      <IconButton
        size="small"
        label={t('checks.band.dismiss')}
        onClick={() => choose({ finding: undefined })}
      >
        <CloseIcon size={14} />
      </IconButton>
    </>
  )
  const walked = found[at]
  if (walked) {
    return {
      id: 'finding',
      tone: 'finding',
      mark: entry.weight,
      title: walked.text,
      detail: t(entry.how),
      position: {
        at: at + 1,
        total: found.length,
        onPrevious: stepTo(found[at - 1]),
        onNext: stepTo(found[at + 1]),
      },
      action: leave('plain'),
    }
  }
  const next = stepTo(found[0])
  return {
    id: 'finding',
    tone: 'done',
    title: t('checks.band.done'),
    detail: next
      ? plural(t, { one: 'checks.band.moreOne', other: 'checks.band.moreOther' }, found.length)
      : t('checks.band.none'),
    action: (
      <>
        {next && (
          <Button size="small" onClick={next}>
            {t('checks.band.next')}
          </Button>
        )}
        {leave(next ? 'quiet' : 'plain')}
      </>
    ),
  }
}

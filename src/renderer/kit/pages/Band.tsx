/*
 * Draws status strips, alone or stacked. A band takes its mark from its tone unless it is given
 * one, and hands the tone to the stylesheet as data-tone. The stack passes its records on as props
 * and keeps one piece of state, whether the others are unfolded.
 */
import './band.css'
import { type ReactNode, useState } from 'react'

import { Button } from '../buttons/Button.tsx'
import { IconButton } from '../buttons/IconButton.tsx'
import { guideMarks } from '../guide/guideMarks.ts'
import { BackIcon, ForwardIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import type { MarkKind } from '../marks/drawnMarks.tsx'
import { Mark } from '../marks/Mark.tsx'

/**
 * The type of tone is derived from these keys, so a tone added here is allowed in BandProps at
 * once, and satisfies holds each value to a known mark.
 */
const MARK_OF = {
  looking: 'look',
  finding: 'review',
  done: 'agree',
  agent: 'agent',
  editing: 'partial',
  info: 'info',
  problem: 'fix',
} as const satisfies Record<string, MarkKind>

export interface BandProps {
  /**
   * Band itself does not read it; BandStack needs it as the key.
   */
  id?: string
  tone?: keyof typeof MARK_OF | undefined
  /** In place of the tone's own. */
  mark?: MarkKind | undefined
  title: ReactNode
  detail?: ReactNode
  /** Where the person is in a row of things to walk through. */
  position?: BandPosition | undefined
  action?: ReactNode
  dataGuide?: string | undefined
}

interface BandPosition {
  /**
   * Shown as given, so the caller counts from 1 if the first thing is to read as 1.
   */
  at: number
  total: number
  /**
   * Left out where there is no way back, which also leaves out the button; onNext works alike.
   */
  onPrevious?: (() => void) | undefined
  onNext?: (() => void) | undefined
}

/** A thin strip that says how things stand over the work. */
export function Band({
  tone,
  mark = tone && MARK_OF[tone],
  title,
  detail,
  position,
  action,
  dataGuide,
}: BandProps) {
  // With neither tone nor mark there is no mark at all.
  return (
    <div role="status" className="kit-band" data-tone={tone} data-guide={dataGuide} {...guideMarks.bar}>
      {mark && <Mark kind={mark} size={12} />}
      <p>
        <strong>{title}</strong> {detail}
      </p>
      {position && <Position {...position} />}
      {action && <div className="kit-band__action">{action}</div>}
    </div>
  )
}

function Position({ at, total, onPrevious, onNext }: BandPosition) {
  const { t } = useStrings()
  return (
    <div className="kit-band__position">
      {onPrevious && (
        <IconButton size="small" label={t('kit.preview.previous')} onClick={onPrevious}>
          <BackIcon size={12} />
        </IconButton>
      )}
      <span className="kit-num">{t('kit.preview.position', { at, total })}</span>
      {onNext && (
        <IconButton size="small" label={t('kit.preview.next')} onClick={onNext}>
          <ForwardIcon size={12} />
        </IconButton>
      )}
    </div>
  )
}

/** Shows the first band; the others unfold under it. */
export function BandStack({ bands }: { bands: readonly (BandProps & { id: string })[] }) {
  const { t } = useStrings()
  // Outlives changes to the bands: a stack that shrinks to one and grows again is still unfolded.
  const [unfolded, unfold] = useState(false)
  const [first, ...others] = bands
  // Stands after the hooks, which have to run in each render, even for an empty stack.
  if (!first) return null

  return (
    <div className="kit-bands">
      <div className="kit-bands__first">
        <Band key={first.id} {...first} />
        {others.length > 0 && (
          <div className="kit-band" data-tone={first.tone}>
            <Button size="small" variant="quiet" aria-expanded={unfolded} onClick={() => unfold(!unfolded)}>
              {t('kit.band.more', { count: others.length })}
            </Button>
          </div>
        )}
      </div>
      {unfolded && others.map((band) => <Band key={band.id} {...band} />)}
    </div>
  )
}

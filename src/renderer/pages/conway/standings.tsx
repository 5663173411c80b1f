import { Mark, type MarkProps } from '#renderer/kit/marks/Mark.tsx'

import type { Standing } from './pairStanding.ts'

export const STANDING_WORD = {
  attention: 'conway.state.attention',
  agree: 'conway.state.agree',
  unused: 'conway.state.unused',
  unowned: 'conway.state.unowned',
  accepted: 'conway.state.accepted',
} as const satisfies { readonly [standing in Standing]: string }

const MARKS: { readonly [standing in Standing]?: MarkProps['kind'] } = {
  attention: 'review',
  agree: 'agree',
  unused: 'none',
  accepted: 'note',
}

export function StandingMark({ standing }: { readonly standing: Standing }) {
  const kind = MARKS[standing]
  return kind ? (
    <Mark kind={kind} />
  ) : (
    <b className="conway__unknown" aria-hidden>
      ?
    </b>
  )
}

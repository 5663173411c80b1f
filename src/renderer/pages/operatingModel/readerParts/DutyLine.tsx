import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Duty } from '#renderer/model/kinds/role.ts'
import { raciSaid } from '#renderer/model/organisation/duties.ts'

import { besideWords, dutyWords } from '../matrix/dutyWords.ts'

interface DutyLineProps {
  readonly duty: Duty
  /** The role or the responsibility that it joins to the one that is read. */
  readonly children: ReactNode
}

export function DutyLine({ duty, children }: DutyLineProps) {
  const { t } = useStrings()
  const beside = besideWords(duty, t)
  return (
    <li data-assumed={duty.certainty === 'assumed' || undefined}>
      <b title={dutyWords(duty, t)}>{raciSaid(duty)}</b>
      <span>
        {children}
        {beside && <small>{beside}</small>}
      </span>
    </li>
  )
}

import './dialogs.css'
import type { ReactNode } from 'react'

import { Button, type ButtonProps } from '../buttons/Button.tsx'

/** One answer of a dialog. */
export interface DialogAct {
  label: ReactNode
  onClick?: ButtonProps['onClick']
  type?: 'submit' | undefined
  /** It destroys or discards. */
  danger?: boolean | undefined
  /** Why it may not be given now. */
  reason?: string | undefined
  working?: boolean | undefined
  disabled?: boolean | undefined
  autoFocus?: boolean | undefined
  'data-guide'?: string | undefined
  'data-testid'?: string | undefined
}

/** Answers, of which some may not be offered now. */
type Offers = readonly (DialogAct | false | undefined)[]

export interface DialogActs {
  cancel?: DialogAct | undefined
  also?: Offers | undefined
  /** The main answer. */
  outcome?: DialogAct | undefined
  /** What may be done beside answering. */
  aside?: Offers | undefined
}

export function DialogFooter({ cancel, also = [], outcome, aside = [] }: DialogActs) {
  const beside = offered(aside)
  return (
    <div className="kit-dialog__foot">
      {beside.length > 0 && (
        <div data-aside>
          <PlainAnswers acts={[...beside.filter(destroys), ...beside.filter((act) => !destroys(act))]} />
        </div>
      )}
      {cancel && <Answer act={cancel} variant="quiet" />}
      <PlainAnswers acts={offered(also)} />
      {outcome && <Answer act={outcome} variant="primary" />}
    </div>
  )
}

const offered = (offers: Offers) => offers.filter((act) => !!act)
const destroys = (act: DialogAct) => act.danger === true

function PlainAnswers({ acts }: { acts: readonly DialogAct[] }) {
  return acts.map((act, index) => <Answer key={index} act={act} variant="plain" />)
}

function Answer({ act, variant }: { act: DialogAct; variant: 'plain' | 'quiet' | 'primary' }) {
  const { label, danger = false, type = 'button', ...given } = act
  return (
    <Button {...given} type={type} variant={danger ? 'danger' : variant}>
      {label}
    </Button>
  )
}

import './findings.css'
import { type ReactNode, useEffect, useRef } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { BackIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { CheckAction } from '#renderer/model/checks/checkCatalogue.ts'
import {
  CHECK_ACTION_LABEL,
  CHECK_CATEGORY_LABEL,
  CHECK_WEIGHT_LABEL,
} from '#renderer/model/checks/checkLabels.ts'
import type { CheckGroup } from '#renderer/model/checks/groupByCheck.ts'

export interface FindingExplainedProps<Found> {
  readonly group: CheckGroup<Found>
  readonly finding: Found
  readonly sentence: (finding: Found) => string
  /** What a press does, or the choices it offers; nothing where the action does not suit the finding. */
  readonly actions?:
    | {
        readonly [Action in CheckAction]?: (finding: Found) => (() => void) | readonly MenuEntry[] | undefined
      }
    | undefined
  readonly onBack: () => void
  readonly children?: ReactNode
}

/** One finding: what is wrong, why it matters, and how it is put right. */
export function FindingExplained<Found>(props: FindingExplainedProps<Found>) {
  const { group, finding, sentence, actions = {}, onBack, children } = props
  const { t } = useStrings()
  const { name, why, how, weight, category, actions: offered } = group.entry
  const heading = useRef<HTMLHeadingElement>(null)
  useEffect(() => heading.current?.focus(), [])

  const acts = offered.flatMap((action) => {
    const act = actions[action]?.(finding)
    return act === undefined || (typeof act !== 'function' && act.length === 0) ? [] : [{ action, act }]
  })
  return (
    <article className="findings-read">
      <Button
        size="small"
        variant="quiet"
        icon={<BackIcon size={14} />}
        data-guide="findings.back"
        onClick={onBack}
      >
        {t('check.list.back')}
      </Button>
      <p className="findings-quiet">
        <Mark kind={weight} /> {t(CHECK_WEIGHT_LABEL[weight].name)} · {t(CHECK_CATEGORY_LABEL[category])}
      </p>
      <h3 ref={heading} tabIndex={-1}>
        {t(name)}
      </h3>
      <p>{sentence(finding)}</p>
      <h4>{t('check.list.why')}</h4>
      <p>{t(why)}</p>
      <h4>{t('check.list.how')}</h4>
      <p>{t(how)}</p>
      <div className="findings-acts">
        {acts.map(({ action, act }, at) => {
          const look = { variant: at === 0 ? 'primary' : 'plain', 'data-guide': 'findings.action' } as const
          const label = t(CHECK_ACTION_LABEL[action])
          return typeof act === 'function' ? (
            <Button key={action} {...look} onClick={act}>
              {label}
            </Button>
          ) : (
            <MenuButton key={action} {...look} label={label} items={act} />
          )
        })}
        {children}
      </div>
    </article>
  )
}

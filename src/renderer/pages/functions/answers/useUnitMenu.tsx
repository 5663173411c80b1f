import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'

import { unitTargets, type WhoReading } from './whoReading.ts'

/** Leads from who answers for a function to where they work: at once to one place, by a menu to one of several. */
export function useUnitMenu(who: WhoReading | undefined, label?: string) {
  const { t } = useStrings()
  const [open, setOpen] = useState(false)
  const [pressed, setPressed] = useState<{ readonly anchor: Element; readonly functionId: string }>()
  const targetsOf = (functionId: string) => unitTargets(who?.units(functionId) ?? [], t)
  return {
    /** Answers whether there was anywhere to go. */
    follow(functionId: string, anchor: Element): boolean {
      const targets = targetsOf(functionId)
      if (targets.length > 1) {
        setPressed({ anchor, functionId })
        setOpen(true)
      } else if (targets[0]) who?.go(targets[0].place)
      return targets.length > 0
    },
    menu: pressed && (
      <Menu
        open={open}
        anchorEl={pressed.anchor}
        label={label ?? t('sheet.lens.who')}
        items={targetsOf(pressed.functionId).map(({ label, place }) => ({
          label,
          onSelect: () => who?.go(place),
        }))}
        onClose={() => setOpen(false)}
      />
    ),
  }
}

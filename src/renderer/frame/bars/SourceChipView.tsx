import './sourceChip.css'
import { type ReactNode, useState } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import type { SourceDescriptor } from '#renderer/shell/sources/providerParts.ts'
import { sourceIsAlarming, sourceLabel, sourceTipKey } from '#renderer/shell/sources/sourceLabel.ts'
import type { SourceChip } from '#renderer/shell/sources/sourceProvider.ts'

export interface SourceChipProps {
  readonly source: SourceDescriptor
  /** The text key that says where the work is kept. */
  readonly describeKey: string | undefined
  readonly labelKey: string | undefined
  readonly chip: (SourceChip & { readonly onClick?: () => void }) | undefined
  /** What opens under the chip. */
  readonly panel: ((close: () => void) => ReactNode) | undefined
  /** Drawn in place of the label. */
  readonly face: ((open: boolean, label: string) => ReactNode) | undefined
}

/** Says in the bar where the open work is kept. */
export function SourceChipView({ source, describeKey, labelKey, chip, panel, face }: SourceChipProps) {
  const { t } = useStrings()
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const label = sourceLabel(source, t, chip, labelKey)
  const tipKey = sourceTipKey(describeKey, chip)
  const tip = tipKey && t(tipKey, { name: source.name })
  const presses = Boolean(chip?.onClick ?? panel)

  const press = (pressed: HTMLElement) => {
    chip?.onClick?.()
    if (panel) setAnchor(pressed)
  }
  return (
    <>
      <Chip
        label={label}
        tip={face ? [label, tip].filter(Boolean).join(' — ') : tip}
        faced={face !== undefined}
        alarming={sourceIsAlarming(source)}
        open={panel ? anchor !== null : undefined}
        onPress={presses ? press : undefined}
      >
        {face ? face(anchor !== null, label) : label}
        {!face && panel && <CaretIcon />}
      </Chip>
      {panel && (
        <SurfacePopover
          open={anchor !== null}
          anchorEl={anchor}
          onClose={() => setAnchor(null)}
          anchorOrigin={{ vertical: 'bottom', horizontal: 'right' }}
          transformOrigin={{ vertical: 'top', horizontal: 'right' }}
          classes={{ paper: 'kit-surface kit-source-panel' }}
        >
          {anchor && panel(() => setAnchor(null))}
        </SurfacePopover>
      )}
    </>
  )
}

interface ChipProps {
  readonly label: string
  readonly tip: string | undefined
  readonly faced: boolean
  readonly alarming: boolean
  /** Only of a chip that opens something. */
  readonly open: boolean | undefined
  readonly onPress: ((pressed: HTMLElement) => void) | undefined
  readonly children: ReactNode
}

function Chip({ label, tip, faced, alarming, open, onPress, children }: ChipProps) {
  const shared = {
    className: 'kit-source-chip',
    // The browser's own tip comes by the pointer alone. One that the focus opens would lie over the next press
    // whenever a panel that closes gives the focus back here.
    title: tip,
    'data-testid': 'working-source',
    'data-faced': faced || undefined,
    'data-alarming': alarming || undefined,
    ...(faced && { 'aria-label': label }),
  }
  if (!onPress) {
    return (
      <span {...shared} {...(faced && { role: 'img' })}>
        {children}
      </span>
    )
  }
  return (
    <button
      {...shared}
      type="button"
      {...(open !== undefined && { 'aria-haspopup': 'dialog', 'aria-expanded': open })}
      onClick={(press) => onPress(press.currentTarget)}
    >
      {children}
    </button>
  )
}

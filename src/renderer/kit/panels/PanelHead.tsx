/*
 * Draws the top of a panel: its kind, a row of presses, the name that can be edited, and optional
 * facts and status. Closing goes through the leave function of the surrounding draft area, so
 * typed words are asked about first. Folding calls its handler directly, since the panel keeps its
 * content mounted and nothing typed is lost.
 */
import type { ReactNode } from 'react'

import { IconButton } from '../buttons/IconButton.tsx'
import { useLeaveSurface } from '../drafts/leaveWithDrafts.ts'
import { CloseIcon, ForwardIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { HelpPress } from '../tabs/HelpPress.tsx'
import { PanelName, type PanelNameProps } from './PanelName.tsx'

/**
 * Leaves out unheaded, so the name in a panel's head is drawn as an h2.
 */
export interface PanelHeadProps extends Omit<PanelNameProps, 'unheaded'> {
  /** What kind of thing the panel shows. */
  kind: string
  kindIcon?: ReactNode
  facts?: ReactNode
  status?: ReactNode
  actions?: ReactNode
  /** The section of the help about this kind of thing. */
  helpAt?: string | undefined
  /**
   * Without it there is no close button.
   */
  onClose?: (() => void) | undefined
}

/** Says what the panel shows, and carries its presses. Stands in the panel's own draft area. */
export function PanelHead({
  kind,
  kindIcon,
  facts,
  status,
  actions,
  helpAt,
  onClose,
  onFold,
  ...naming
}: PanelHeadProps & { onFold?: (() => void) | undefined }) {
  const { t } = useStrings()
  // Finds its surface from what is around it, and so works for the panel's drafts only when drawn
  // inside that panel's DraftArea.
  const leave = useLeaveSurface()
  return (
    <header className="kit-panel__head">
      <div className="kit-panel__row">
        {kindIcon && <span aria-hidden>{kindIcon}</span>}
        <span>{kind}</span>
        <div className="kit-panel__presses">
          {actions}
          {helpAt && <HelpPress at={helpAt} about={kind} />}
          {onFold && (
            <IconButton
              size="small"
              label={t('kit.panel.collapse')}
              aria-expanded
              data-fold=""
              onClick={onFold}
            >
              <ForwardIcon />
            </IconButton>
          )}
          {onClose && (
            <IconButton size="small" label={t('common.close')} onClick={() => leave(onClose)}>
              <CloseIcon />
            </IconButton>
          )}
        </div>
      </div>
      <PanelName {...naming} />
      {facts && <p className="kit-panel__facts">{facts}</p>}
      {status && <div className="kit-panel__status">{status}</div>}
    </header>
  )
}

/*
 * Draws the line under a panel: a status text with the help or the undo offer, and beside it an
 * optional link.
 */
import './panel.css'
import type { ReactNode } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { PanelLink } from './PanelLink.tsx'

export interface PanelFootProps {
  /**
   * While it is given, it takes the place of the undo offer.
   */
  help?: ReactNode
  undo?: { word: string; onUndo: () => void } | undefined
  helpLink?: { label: string; onPress: () => void } | undefined
}

export function PanelFoot({ help, undo, helpLink }: PanelFootProps) {
  const { t } = useStrings()
  // Without this an empty footer would be left standing in the panel.
  if (!help && !undo && !helpLink) return null
  return (
    <footer className="kit-panel__foot">
      <div role="status">
        {help ||
          (undo && (
            <>
              {undo.word} <PanelLink onPress={undo.onUndo}>{t('kit.panel.undo')}</PanelLink>
            </>
          ))}
      </div>
      {helpLink && <PanelLink onPress={helpLink.onPress}>{helpLink.label}</PanelLink>}
    </footer>
  )
}

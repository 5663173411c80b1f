/*
 * Shows the page of a scope that has no views yet. When it can be written to, a button offers the
 * first view and a menu is placed into the header slot of the surrounding place; a reader gets the
 * words alone.
 */
import { createPortal } from 'react-dom'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { NewViewMenu } from '../toolbar/NewViewMenu.tsx'
import type { EditorProps } from './editorParts.ts'

/** A scope without views, and the press that makes the first. */
export function NoView({ diagrams }: Pick<EditorProps, 'diagrams'>) {
  const { t } = useStrings()
  const { readOnly } = useScopeSession()
  // Without a surrounding place, or before its slot exists, the menu is left out.
  const slot = usePlaceHost()?.views
  // The layer7 maker goes first, the general one stands in; with neither there is no button.
  const make = diagrams.onCreateLayer7 ?? diagrams.onNewView
  return (
    <section className="bk-noview">
      {slot && !readOnly && createPortal(<NewViewMenu diagrams={diagrams} />, slot)}
      <h1>{t('board.noViewTitle')}</h1>
      <p>{t('board.noViewBody')}</p>
      {!readOnly && make && (
        <Button variant="primary" onClick={make}>
          {t('board.noViewAdd')}
        </Button>
      )}
    </section>
  )
}

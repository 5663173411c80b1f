import './linesTab.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useEditor } from '../../editorShell/editorContext.ts'
import { selectConnection } from '../../edits/boardSelection.ts'
import { useLinesShown } from './LinesTab.tsx'

/** Warns of lines that end at the application of a board, and at none of its containers. */
export function UnlandedLines() {
  const { t } = useStrings()
  const editor = useEditor()
  const { kept: view, state, readOnly, dialogs } = editor
  const unlanded = useLinesShown(editor).filter((line) => line.unlanded)
  const [first] = unlanded
  if (!first) return null

  const subject = state.model.elements.find(({ id }) => id === view.applicationElementId)
  const choose = () => {
    dialogs.setThisViewOpen(false)
    state.setSelection(selectConnection(first.id))
  }
  return (
    <section className="bk-unlanded">
      <p className="bk-unlanded__title">
        {unlanded.length === 1 ? t('c4.unlandedOne') : t('c4.unlandedMany', { count: unlanded.length })}
      </p>
      <p className="bk-unlanded__how">
        {t('c4.unlandedHow', { from: first.from === subject?.name ? first.to : first.from })}
      </p>
      {!readOnly && (
        <Button size="small" onClick={choose}>
          {t('c4.chooseContainer')}
        </Button>
      )}
    </section>
  )
}

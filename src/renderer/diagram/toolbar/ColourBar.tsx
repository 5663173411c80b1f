import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ColourMenu, type ColourQuestion } from '#renderer/kit/viewBar/ColourMenu.tsx'
import { aspectConfigFor } from '#renderer/model/technology/aspectColumns.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { COLOUR_BY_LABEL, overlayTitle } from '../viewSettings/overlayWords.ts'

/** What is asked of the rows below an application, and not of its own record. */
const OF_ROWS = ['platform', 'technologyLifecycle']

/** What the applications of a landscape are coloured by, for as long as the person looks. */
export function ColourBar() {
  const { t } = useStrings()
  const { board, kept: view } = useEditor()
  const { colourBy, overlay, overlayCandidates, chooseColourBy } = board
  const columns = aspectConfigFor(view)
  const questions: readonly ColourQuestion[] = [
    ...Object.entries(COLOUR_BY_LABEL).map(([id, label]) => ({
      id,
      label: t(label),
      group: t(OF_ROWS.includes(id) ? 'overlay.groupRows' : 'overlay.groupRecord'),
    })),
    ...columns.map(({ key, label }) => ({ id: `aspect:${key}`, label, group: t('overlay.groupAspects') })),
  ]
  return (
    <ColourMenu
      questions={questions}
      more={{
        label: t('overlay.one'),
        questions: overlayCandidates.map(({ id, name }) => ({ id: `one:${id}`, label: name })),
      }}
      value={colourBy}
      upLabel={colourBy && overlayTitle(colourBy, columns, t, overlay)}
      onChange={chooseColourBy}
      data-guide="board.colour"
    />
  )
}

import './linesTab.css'
import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { List } from '#renderer/kit/list/List.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'

import { useEditor } from '../../editorShell/editorContext.ts'
import type { EditorParts } from '../../editorShell/editorParts.ts'
import { selectConnection } from '../../edits/boardSelection.ts'
import { type NumberedLine, diagramLines } from './boardLines.ts'
import { useShownBoard } from './useShownBoard.ts'

/** The lines of a container board, each of which can be picked on it. */
export function LinesTab() {
  const { t } = useStrings()
  const editor = useEditor()
  const { state, dialogs } = editor
  const [find, setFind] = useState('')
  const lines = useLinesShown(editor)
  if (lines.length === 0) return <FieldText>{t('c4.linesEmpty')}</FieldText>

  const found = lines.filter(({ number, from, to, label, protocol }) =>
    matchesQuery(find, [String(number), from, to, label, protocol]),
  )
  return (
    <div className="bk-lines">
      <FindField fill label={t('c4.linesFilter')} value={find} onChange={setFind} />
      {found.length === 0 ? (
        <FieldText>{t('c4.linesNone')}</FieldText>
      ) : (
        <List
          wrap
          label={t('c4.lines')}
          selectedId={state.selection.connectionIds[0]}
          onOpen={(id) => state.setSelection(selectConnection(id))}
          groups={[
            {
              id: 'lines',
              label: '',
              rows: found.map((line) => ({
                id: line.id,
                code: String(line.number),
                text: `${line.from} → ${line.to}`,
                note: line.assumed ? t('certainty.assumed') : undefined,
                actions: <LineActions line={line} {...dialogs} />,
              })),
            },
          ]}
        />
      )}
    </div>
  )
}

/** The lines as they are shown on the day that is looked at. */
export function useLinesShown(editor: EditorParts): readonly NumberedLine[] {
  const { shownModel: model } = editor.board
  const shown = useShownBoard(editor)
  return useMemo(() => (shown ? diagramLines(model, shown.diagram, shown.day) : []), [model, shown])
}

type LineActionsProps = Pick<EditorParts['dialogs'], 'setThisViewOpen' | 'setThisViewTab'> & {
  readonly line: NumberedLine
}

function LineActions({ line, setThisViewOpen, setThisViewTab }: LineActionsProps) {
  const { t, language } = useStrings()
  const { label, protocol, validFrom, validUntil } = line
  const said = [label, protocol && `[${protocol}]`].filter(Boolean).join(' ')
  const day = (each?: string) => (each ? formatDay(each, language) : t('c4.anyDay'))
  const edit = () => {
    setThisViewTab('properties')
    setThisViewOpen(false)
  }
  return (
    <div className="bk-lines__said">
      {said && <span>{said}</span>}
      {(validFrom ?? validUntil) && (
        <span>{t('c4.lineShows', { from: day(validFrom), until: day(validUntil) })}</span>
      )}
      <Button size="small" onClick={edit}>
        {t('c4.lineEdit')}
      </Button>
    </div>
  )
}

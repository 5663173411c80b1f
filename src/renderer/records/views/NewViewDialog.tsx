import '#renderer/kit/buttons/link.css'
import './newView.css'
import { useState } from 'react'
import { flushSync } from 'react-dom'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import { BoardKindIcon } from '#renderer/records/scopeTree/BoardKindIcon.tsx'
import { byName } from '#shared/order.ts'

/** Views that the model draws by itself, in the order in which they are offered. */
const MODEL_VIEWS = {
  landscape: { icon: 'layer7', name: 'newView.landscape', line: 'newView.landscapeLine' },
  sheet: { icon: 'sheet', name: 'shell.newSheet', line: 'newView.sheetLine' },
  map: { icon: 'map', name: 'shell.newMap', line: 'newView.mapLine' },
  technology: { icon: 'technology', name: 'shell.newTechnology', line: 'newView.technologyLine' },
  chart: { icon: 'chart', name: 'common.newChart', line: 'newView.chartLine' },
  conway: { icon: 'conway', name: 'common.newConway', line: 'newView.conwayLine' },
} as const

/** A landscape is named before it is made. */
export type ModelView = keyof typeof MODEL_VIEWS

interface Subject {
  readonly id: string
  readonly name: string
}

interface NewViewDialogProps {
  readonly open: boolean
  /** Begins with the name of a drawing. */
  readonly naming?: boolean
  /** The element that the drawing is about, by id. */
  readonly about?: string | undefined
  /** What a drawing may be about; without it that is not asked. */
  readonly elements?: readonly Subject[] | undefined
  /** The drawing editor can be reached. */
  readonly canDraw: boolean
  readonly onMake: (kind: ModelView) => void
  readonly onMakeDrawing: (name: string, about?: string) => void
  readonly onClose: () => void
}

/** Chooses a view that the model draws, or names one that the person draws. */
export function NewViewDialog({ open, ...given }: NewViewDialogProps) {
  return open ? <OpenDialog key={`${given.naming} ${given.about}`} {...given} /> : null
}

function OpenDialog(given: Omit<NewViewDialogProps, 'open'>) {
  const { t } = useStrings()
  const { about, elements = [], canDraw, onMake, onMakeDrawing, onClose } = given
  const [draws, setDraws] = useState(given.naming === true)
  const [subject, setSubject] = useState(about)
  const [name, setName] = useState(() =>
    about === undefined
      ? ''
      : t('shell.drawingOf', { name: elements.find(({ id }) => id === about)?.name ?? '' }),
  )
  const typed = name.trim()

  return (
    <WritingDialog
      size="m"
      title={t('frame.newView')}
      data-guide="drawing.chooser"
      cancelTestId="new-view-cancel"
      onClose={onClose}
      {...(draws && { onSubmit: () => typed && onMakeDrawing(typed, subject) })}
      outcome={
        draws
          ? {
              label: t('newView.makeDrawing'),
              type: 'submit',
              disabled: typed === '',
              'data-testid': 'new-drawing-make',
            }
          : undefined
      }
    >
      <div className="new-view">
        <h3>{t('newView.modelDraws')}</h3>
        {(Object.keys(MODEL_VIEWS) as ModelView[]).map((kind) => (
          <button
            key={kind}
            type="button"
            data-testid={`new-view-${kind}`}
            onClick={() => {
              // Gone first: the way to the new view would ask about a name typed for a drawing.
              flushSync(onClose)
              onMake(kind)
            }}
          >
            <BoardKindIcon kind={MODEL_VIEWS[kind].icon} />
            <strong>{t(MODEL_VIEWS[kind].name)}</strong> <small>{t(MODEL_VIEWS[kind].line)}</small>
          </button>
        ))}
        <h3>{t('newView.youDraw')}</h3>
        <button
          type="button"
          aria-pressed={draws}
          data-testid="new-view-drawing"
          onClick={() => setDraws(true)}
        >
          <BoardKindIcon kind="drawing" />
          <strong>{t('shell.newDrawing')}</strong>{' '}
          <small>{t(canDraw ? 'newView.drawingLine' : 'newView.drawingLineNoEditor')}</small>
        </button>
        {draws && (
          <div className="new-view__drawing">
            <TextField
              label={t('newView.name')}
              value={name}
              autoFocus
              data-testid="new-drawing-name"
              onChange={setName}
            />
            {given.elements && <About {...{ elements, subject }} onChange={setSubject} />}
            <p>{t(canDraw ? 'newView.drawingFits' : 'newView.drawingLimit')}</p>
          </div>
        )}
      </div>
    </WritingDialog>
  )
}

interface AboutProps {
  readonly elements: readonly Subject[]
  readonly subject: string | undefined
  readonly onChange: (id: string | undefined) => void
}

function About({ elements, subject, onChange }: AboutProps) {
  const { t } = useStrings()
  if (subject === undefined) {
    return (
      <Picker
        label={t('newView.about')}
        placeholder={t('newView.aboutHint')}
        posture="popup"
        options={elements
          .map(({ id, name: label }) => ({ id, label }))
          .toSorted((one, other) => byName(one.label, other.label))}
        onPick={({ id }) => onChange(id)}
      />
    )
  }
  return (
    <p>
      {t('newView.about')} <strong>{elements.find(({ id }) => id === subject)?.name}</strong>{' '}
      <button
        type="button"
        className="kit-link"
        data-testid="new-drawing-about"
        onClick={() => onChange(undefined)}
      >
        {t('newView.aboutOther')}
      </button>
    </p>
  )
}

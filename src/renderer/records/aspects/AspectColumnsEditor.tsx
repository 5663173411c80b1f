import './aspects.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'
import { movedTo } from '#renderer/model/lists/movedTo.ts'
import {
  ASPECT_CODE_MAX,
  ASPECT_SUPERSET,
  aspectKeyForLabel,
  DEFAULT_ASPECT_CONFIG,
  derivedShortCode,
} from '#renderer/model/technology/aspectColumns.ts'

type Columns = readonly AspectColumn[]

export interface AspectColumnsEditorProps {
  readonly columns: Columns
  /** The keys of the columns that were added here. `settledAspectKeys` gives these their lasting ones. */
  readonly fresh: ReadonlySet<string>
  readonly onChange: (columns: Columns, fresh: ReadonlySet<string>) => void
  /** The cards show no marks now. */
  readonly dimmed?: boolean
}

/** Which aspects the cards of a landscape are marked by. */
export function AspectColumnsEditor({ columns, fresh, onChange, dimmed = false }: AspectColumnsEditorProps) {
  const { t } = useStrings()
  const [drag, setDrag] = useState<{ readonly from: number; readonly over: number }>()
  const change = (next: Columns) => onChange(next, fresh)
  const replace = (at: number, said: Partial<AspectColumn>) =>
    change(columns.with(at, { ...columns[at]!, ...said }))
  const move = (from: number, to: number) => change(movedTo(columns, from, to))

  return (
    <div className="aspects" data-dimmed={dimmed || undefined}>
      {columns.length === 0 ? (
        <p>{t('diagramSettings.noColumns')}</p>
      ) : (
        <div className="aspects__head" aria-hidden>
          <span>{t('diagramSettings.columnLabel')}</span>
          <span>{t('diagramSettings.columnCode')}</span>
        </div>
      )}
      {columns.map(({ key, label, code = '' }, at) => (
        <div
          key={key}
          className="aspects__row"
          data-target={(drag && drag.over === at && drag.from !== at) || undefined}
          onDragOver={(event) => {
            if (!drag) return
            event.preventDefault()
            if (drag.over !== at) setDrag({ ...drag, over: at })
          }}
          onDrop={(event) => {
            event.preventDefault()
            setDrag(undefined)
            if (drag && drag.from !== at) move(drag.from, at)
          }}
        >
          <span
            className="aspects__grip"
            draggable
            aria-hidden
            onDragStart={(event) => {
              event.dataTransfer.setData('text/plain', label)
              setDrag({ from: at, over: at })
            }}
            onDragEnd={() => setDrag(undefined)}
          >
            ⋮⋮
          </span>
          <TextInput
            aria-label={t('diagramSettings.columnLabel')}
            autoFocus={fresh.has(key)}
            value={label}
            onChange={({ target }) => replace(at, { label: target.value })}
          />
          <TextInput
            aria-label={t('diagramSettings.columnCode')}
            maxLength={ASPECT_CODE_MAX}
            placeholder={derivedShortCode(label) || t('diagramSettings.codePlaceholder')}
            value={code}
            onChange={({ target }) => replace(at, { code: target.value })}
          />
          <Button
            size="small"
            variant="quiet"
            aria-label={t('diagramSettings.remove', { name: label })}
            onClick={() => change(columns.toSpliced(at, 1))}
          >
            {t('diagramSettings.removeWord')}
          </Button>
          <MoreMenu size="small" items={moves(at, label)} />
        </div>
      ))}
      <div className="aspects__foot">
        <MenuButton size="small" label={t('diagramSettings.addStandard')} items={standard()} />
        <Button size="small" onClick={addCustom}>
          {t('diagramSettings.addCustom')}
        </Button>
        <Button size="small" variant="quiet" onClick={() => change([...DEFAULT_ASPECT_CONFIG])}>
          {t('diagramSettings.reset')}
        </Button>
      </div>
    </div>
  )

  function moves(at: number, name: string): readonly MenuEntry[] {
    const up = { label: t('diagramSettings.moveUp', { name }), onSelect: () => move(at, at - 1) }
    const down = { label: t('diagramSettings.moveDown', { name }), onSelect: () => move(at, at + 1) }
    return [...(at > 0 ? [up] : []), ...(at < columns.length - 1 ? [down] : [])]
  }

  function standard(): readonly MenuEntry[] {
    const held = new Set(columns.map(({ key }) => key))
    const left = ASPECT_SUPERSET.filter(({ key }) => !held.has(key))
    const none = t('diagramSettings.allStandardUsed')
    if (left.length === 0) return [{ label: none, refused: none, onSelect() {} }]
    return left.map((column) => ({
      label: column.label,
      onSelect: () => change([...columns, { ...column }]),
    }))
  }

  function addCustom(): void {
    const label = t('diagramSettings.newColumn')
    const key = aspectKeyForLabel(
      label,
      columns.map((column) => column.key),
    )
    onChange([...columns, { key, label }], new Set([...fresh, key]))
  }
}

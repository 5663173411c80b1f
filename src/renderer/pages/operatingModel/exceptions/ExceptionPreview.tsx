import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import { linesWith } from '#renderer/model/organisation/ownLines.ts'
import { linesSaid } from '#renderer/model/organisation/saidLines.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { backToTheModel } from '../facts/backToTheModel.ts'
import { useOperating } from '../operatingParts.ts'
import { Refused } from '../readerParts/Refused.tsx'
import { saySlotLines } from '../readers/saySlotLines.ts'
import type { ExceptionWords } from './exceptionWords.ts'
import type { OperatingException } from './operatingException.ts'

interface ExceptionPreviewProps {
  readonly exception: OperatingException
  readonly words: ExceptionWords
  /** The rows of the list, as it has them. */
  readonly ids: readonly string[]
  readonly onSelect: (key: string | undefined) => void
}

/** Reads one exception, and lets the role decide again. */
export function ExceptionPreview({ exception, words, ids, onSelect }: ExceptionPreviewProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { open } = useOperating()
  const takeBack = useTakeBack(exception)
  const [refused, setRefused] = useState<string>()
  const { on, key, roleId, units } = exception
  const unit = on === 'type' ? undefined : { id: exception.unitId, scope: exception.scope }

  function back() {
    const why = takeBack?.()
    setRefused(why)
    if (why === undefined) onSelect(undefined)
  }
  return (
    <Preview
      size="compact"
      ids={ids}
      currentId={key}
      onSelect={onSelect}
      kind={t('operating.exKind')}
      title={words.title}
      listWord={t('operating.exWord')}
      facts={
        <>
          <PreviewFact label={t('operating.exWho')}>{words.who}</PreviewFact>
          <PreviewFact label={t('operating.exSays')}>{words.says}</PreviewFact>
          <PreviewFact label={t('operating.exInstead')}>{words.instead}</PreviewFact>
          <PreviewFact label={t('operating.exUnits')}>{units}</PreviewFact>
        </>
      }
      foot={
        <div className="operating-foot">
          <span className="operating-presses">
            {on === 'type' && (
              <Button onClick={() => open(exception.typeId)}>{t('operating.openType')}</Button>
            )}
            {unit?.scope !== undefined && (
              <Button onClick={() => moves.go({ scope: unit.scope!, page: 'element', id: unit.id })}>
                {t('operating.openInOrganisation')}
              </Button>
            )}
            <Button onClick={() => open(roleId)}>{t('operating.openRole')}</Button>
          </span>
          {takeBack && (
            <Button variant="danger" onClick={back}>
              {t('operating.backToDefault')}
            </Button>
          )}
        </div>
      }
    >
      <p>{t(on === 'outside' ? 'operating.exWhyOutside' : 'operating.exWhy')}</p>
      <Refused why={refused} />
    </Preview>
  )
}

/** Takes the line of an exception away, and answers why it may not go; nothing where the person cannot. */
function useTakeBack(exception: OperatingException): (() => string | undefined) | undefined {
  const operating = useOperating()
  const { writable } = useParts()
  const { model, readOnly, writeIn } = operating
  if (readOnly || exception.on === 'outside') return undefined
  if (exception.on === 'type') {
    const { typeId, slotIndex: at, kind } = exception
    const type = model.unitTypes.find(({ id }) => id === typeId)
    const slot = type?.slots[at]
    if (!type || !slot) return undefined
    return () => saySlotLines(operating, { type, at, kind }, linesWith(linesSaid(slot.reportsTo), kind))
  }
  const { scope } = exception
  const change = backToTheModel(exception)
  if (!change || scope === undefined || !writable(scope)) return undefined
  return () => {
    writeIn(scope, change)
    return undefined
  }
}

import { type RefObject, useEffect, useMemo, useState } from 'react'

import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { nameAsOf } from '#renderer/kit/pictures/nameAsOf.ts'
import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import { useOutOfSight } from '#renderer/kit/pictures/outOfSight.ts'
import { PictureDialog } from '#renderer/kit/pictures/PictureDialog.tsx'
import { PictureGroup } from '#renderer/kit/pictures/PictureOptions.tsx'
import { printScale } from '#renderer/kit/pictures/printPage.ts'
import { tokenVar } from '#renderer/kit/theme/tokenVariables.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import {
  DEFAULT_PAPER,
  isPaperSize,
  PAPER_SIZES,
  paperNamed,
  type PaperSize,
  type PrintPaper,
} from '#renderer/model/sheets/paperSizes.ts'
import { POSTER_WIDTH } from '#renderer/model/sheets/poster/firstLayout.ts'
import { tileOf } from '#renderer/model/sheets/poster/posterSizes.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { LOCALE } from '#shared/words/languages.ts'

import { areaLeaves } from '../../sheet/areaSums.ts'
import { sheetKey } from '../../sheet/sheetKey.ts'
import { useSheetParts } from '../../sheet/sheetParts.ts'
import { waitingSaid } from '../items/DesignBar.tsx'
import { posterPage } from '../posterPage.ts'
import type { PosterHandle } from '../posterTypes.ts'
import { nameSize } from './nameSize.ts'
import { cutNames } from './posterCopy.ts'
import { savePoster } from './savePoster.ts'

/** Asks how the poster is to be on paper, tells what will be hard to read there, and saves it. */
export function PosterExportDialog({ onClose }: { readonly onClose: () => void }) {
  const { t, language } = useStrings()
  const { todayDay } = useParts()
  const parts = useSheetParts()
  const { actions, laidOut, on, posterHandle, reading, nameOfScope, selection, sheet, writable } = parts
  const files = usePictureFiles()
  const { scope } = on
  const [size, setSize] = useState<PaperSize>(isPaperSize(sheet.paper) ? sheet.paper : DEFAULT_PAPER)
  const [file, setFile] = useState<'pdf' | 'png'>('pdf')
  const [look, setLook] = useState<'print' | 'screen'>('print')
  const { day } = parts.place
  const [title, setTitle] = useState(() => {
    const name = [sheet.client || nameOfScope(scope), sheet.name].filter(Boolean).join(', ')
    return nameAsOf(name, { day, today: todayDay }, { t, language })
  })
  const kept = sheet.poster?.foot ?? ''
  const [foot, setFoot] = useState(kept)
  const [saving, setSaving] = useState(false)
  const isOut = useOutOfSight(saving, { title: t('export.outOfSightTitle'), body: t('export.outOfSight') })

  const paper = paperNamed(size)
  const date = sheet.documentDate || formatDay(todayDay, language)
  const page = useMemo(() => posterPage(laidOut, sheet), [laidOut, sheet])
  const { waiting, width } = page.layout
  const name = nameSize(printScale(page, paper, true), tileOf(sheet))
  const cut = useCutNames(posterHandle, paper)
  const key = sheetKey(laidOut.areas.flatMap(areaLeaves), on.elements, reading, t).map((value) => ({
    value: value.id,
    label: `${value.label} ${value.count}`,
    ...(value.look.tile && { swatch: tokenVar(value.look.tile) }),
  }))

  const save = async () => {
    setSaving(true)
    try {
      if (writable && foot !== kept) {
        const { foot: _, ...others } = sheet.poster ?? {}
        actions.updateSheet({ poster: foot === '' ? others : { ...others, foot } })
      }
      await savePoster({ ...files, sheet }, posterHandle.current, {
        paper,
        file,
        dress: { look, title, foot, date, key },
      })
    } finally {
      setSaving(false)
    }
  }
  const pickCut = () => {
    onClose()
    selection.pick(new Set(cut))
    selection.select(cut[0])
    posterHandle.current?.say(t('sheet.poster.cutSelected', { count: cut.length }))
  }
  const points = new Intl.NumberFormat(LOCALE[language], {
    minimumFractionDigits: 1,
    maximumFractionDigits: 1,
  }).format(name.points)
  return (
    <PictureDialog
      name={sheet.name}
      saveWord={t(file === 'pdf' ? 'sheet.poster.savePdf' : 'sheet.poster.savePng')}
      failed={(message) => t('sheet.exportFailed', { message })}
      warning={name.isSmall ? t('sheet.poster.exportSmall') : undefined}
      facts={
        <>
          <p>{t('sheet.poster.exportSize', { points, reach: t(REACHES[name.reach]) })}</p>
          {key.length > 0 && (
            <p>{t('sheet.poster.exportKey', { key: key.map(({ label }) => label).join(', ') })}</p>
          )}
          <p>{t('sheet.poster.exportDate', { date })}</p>
          {cut.length === 0 ? (
            <p>{t('sheet.poster.cutNone')}</p>
          ) : (
            <p>
              {cut.length === 1
                ? t('sheet.poster.cutOne')
                : t('sheet.poster.cutOther', { count: cut.length })}{' '}
              <button type="button" className="kit-link" onClick={pickCut}>
                {t('sheet.poster.cutSelect')}
              </button>
            </p>
          )}
          {waiting.length > 0 && <p>{waitingSaid(waiting.length, t)}</p>}
          {width > POSTER_WIDTH && <p>{t('sheet.poster.exportWider')}</p>}
          {isOut && <p role="status">{t('export.outOfSight')}</p>}
        </>
      }
      onSave={save}
      onClose={onClose}
    >
      <Choice
        label={t('sheet.exportPaper')}
        value={size}
        options={PAPER_SIZES.map((value) => ({ value, label: value }))}
        onChange={setSize}
      />
      <Choice
        label={t('sheet.poster.exportFile')}
        value={file}
        options={[
          { value: 'pdf', label: 'PDF' },
          { value: 'png', label: 'PNG' },
        ]}
        onChange={setFile}
      />
      <Choice
        label={t('sheet.poster.exportLook')}
        value={look}
        options={[
          { value: 'print', label: t('sheet.poster.lookPrint') },
          { value: 'screen', label: t('sheet.poster.lookScreen') },
        ]}
        onChange={setLook}
      />
      <TextField label={t('sheet.poster.exportTitleField')} value={title} onChange={setTitle} />
      <TextField label={t('sheet.poster.exportFoot')} value={foot} onChange={setFoot} />
    </PictureDialog>
  )
}

/** What has a name that is cut on a paper. A large poster takes a moment to be laid out, and the dialog must not wait. */
function useCutNames(poster: RefObject<PosterHandle | null>, paper: PrintPaper): readonly string[] {
  const [cut, setCut] = useState<readonly string[]>([])
  useEffect(() => {
    let isMeant = true
    void nextPaint().then(() => isMeant && setCut(cutNames(poster.current, paper)))
    return () => {
      isMeant = false
    }
  }, [poster, paper])
  return cut
}

const REACHES = {
  desk: 'sheet.poster.reachDesk',
  table: 'sheet.poster.reachTable',
  wall: 'sheet.poster.reachWall',
} as const

function Choice<Value extends string>(choice: Parameters<typeof Segmented<Value>>[0]) {
  return (
    <PictureGroup label={choice.label}>
      <Segmented quiet {...choice} />
    </PictureGroup>
  )
}

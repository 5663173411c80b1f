import './exportDialog.css'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PictureDialog } from '#renderer/kit/pictures/PictureDialog.tsx'
import { PictureTheme, PictureTitleFields } from '#renderer/kit/pictures/PictureOptions.tsx'

import type { ExportSize } from './exportSize.ts'
import type { ExportOptions } from './useExportDialog.ts'

/** In millions of pixels; a picture beyond it is large. */
const LARGE_EXPORT_MEGAPIXELS = 36

export interface ExportDialogProps {
  readonly open: boolean
  readonly name: string
  /** The board is the inside of an application, whose lines are numbered. */
  readonly offersLineList: boolean
  readonly options: ExportOptions
  readonly onChange: (options: ExportOptions) => void
  /** The address of the picture so far. */
  readonly preview?: string | undefined
  readonly previewBusy: boolean
  readonly size: ExportSize
  readonly exporting: boolean
  readonly outOfSight: boolean
  readonly onExport: () => Promise<void>
  readonly onClose: () => void
  /** The board's own texts; absent where they cannot be written. */
  readonly titleFields?: BoardTitleFields | undefined
}

export interface BoardTitleFields {
  readonly client: string
  readonly clientFrom: string
  readonly author: string
  readonly date: string
  readonly onChange: (patch: { client?: string; author?: string; documentDate?: string }) => void
}

/** Asks how the picture of a board is to look. */
export function ExportDialog(props: ExportDialogProps) {
  const { t } = useStrings()
  const { open, name, options, onChange, preview, previewBusy, size, exporting, outOfSight } = props
  const isLarge = size.megapixels > LARGE_EXPORT_MEGAPIXELS
  const { width, height, megapixels, pixelRatio } = size
  return (
    <PictureDialog
      open={open}
      name={name}
      working={exporting}
      closesItself
      warning={outOfSight ? t('export.outOfSight') : isLarge ? t('export.largeBody') : undefined}
      facts={t('export.size', { width, height, megapixels, pixelRatio })}
      saveWord={t(isLarge ? 'export.largeConfirm' : 'export.confirm')}
      onSave={props.onExport}
      onClose={props.onClose}
      titleBlock={{
        on: options.titleBlock,
        onChange: (titleBlock) => onChange({ ...options, titleBlock }),
        fields: (disabled) => <TitleBlockOptions {...props} disabled={disabled} />,
      }}
      preview={<Preview address={preview} busy={previewBusy} />}
    >
      <PictureTheme
        value={options.theme}
        onChange={(look) => {
          if (!exporting) onChange({ ...options, theme: look })
        }}
      />
      <ExplainedSwitch
        label={t('export.labels')}
        help={t('export.labelsHelp')}
        checked={options.showLabels}
        disabled={exporting}
        onChange={(showLabels) => onChange({ ...options, showLabels })}
      />
    </PictureDialog>
  )
}

function TitleBlockOptions({
  options,
  onChange,
  offersLineList,
  titleFields,
  disabled,
}: ExportDialogProps & { readonly disabled: boolean }) {
  const { t } = useStrings()
  return (
    <>
      {titleFields && (
        <PictureTitleFields
          values={titleFields}
          clientFrom={titleFields.clientFrom}
          disabled={disabled}
          onChange={({ date, ...patch }) =>
            titleFields.onChange({ ...patch, ...(date !== undefined && { documentDate: date }) })
          }
        />
      )}
      <ExplainedSwitch
        label={t('export.legend')}
        help={t(offersLineList ? 'export.keyHelp' : 'export.legendHelp')}
        checked={options.legend && options.titleBlock}
        disabled={disabled}
        onChange={(legend) => onChange({ ...options, legend })}
      />
      {offersLineList && (
        <ExplainedSwitch
          label={t('export.lineList')}
          help={t('export.lineListHelp')}
          checked={options.lineList === true}
          disabled={disabled}
          onChange={(lineList) => onChange({ ...options, lineList })}
        />
      )}
    </>
  )
}

interface ExplainedSwitchProps {
  readonly label: string
  readonly help: string
  readonly checked: boolean
  readonly disabled: boolean
  readonly onChange: (on: boolean) => void
}

function ExplainedSwitch({ help, ...given }: ExplainedSwitchProps) {
  return (
    <div className="bk-export__switch">
      <Switch {...given} />
      <FieldText>{help}</FieldText>
    </div>
  )
}

function Preview({ address, busy }: { readonly address: string | undefined; readonly busy: boolean }) {
  const { t } = useStrings()
  if (address === undefined) return busy && <p role="status">{t('export.previewBusy')}</p>
  return (
    <>
      <img src={address} alt={t('export.preview')} />
      {busy && (
        <span role="status" className="bk-export__busy">
          {t('export.previewBusy')}
        </span>
      )}
    </>
  )
}

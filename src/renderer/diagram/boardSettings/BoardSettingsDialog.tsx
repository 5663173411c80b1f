import './boardSettings.css'
import { useId, useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { TabPanel, Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import type { AspectColumn, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { AspectColumnsEditor } from '#renderer/records/aspects/AspectColumnsEditor.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { CardPreview } from './CardPreview.tsx'
import { draftOf, type SettingsDraft, settingsSaid } from './settingsDraft.ts'

/** What a board is called, by which aspects its cards are marked, and what stands under its picture. */
export function BoardSettingsDialog() {
  const { dialogs, state } = useEditor()
  const board = state.model.diagrams.find(({ id }) => id === dialogs.settingsDiagramId)
  return board && <OpenSettings key={board.id} board={board} />
}

interface PartProps {
  readonly draft: SettingsDraft
  readonly change: (patch: Partial<SettingsDraft>) => void
}

const ENTRIES = { columns: ({ key }: AspectColumn) => key }

function OpenSettings({ board }: { readonly board: StoredDiagram }) {
  const { t } = useStrings()
  const { dialogs } = useEditor()
  const { dispatch } = useScopeSession()
  const { draft, round, write, over } = useMergedDraft(draftOf(board), ENTRIES)
  const [tab, setTab] = useState('cards')
  const tabs = useId()
  const { id, kind } = board
  const part = { draft, change: write }
  const isNamed = draft.name.trim() !== ''
  const close = () => dialogs.setSettingsDiagramId(undefined)

  function save(): void {
    const merged = isNamed ? over(draftOf(board)) : undefined
    if (!merged) return
    const settings = settingsSaid(merged, kind)
    if (dispatch({ type: 'diagram.settings', id, settings })) close()
  }

  return (
    <WritingDialog
      size="l"
      steady
      title={t('diagramSettings.title')}
      error={round > 0 ? t('kit.draft.changedMeanwhile') : undefined}
      onClose={close}
      onSubmit={save}
      outcome={{
        label: t('common.save'),
        type: 'submit',
        reason: isNamed ? undefined : t('picker.nameFirst'),
      }}
    >
      {kind === 'layer7' ? (
        <>
          <Tabs
            id={tabs}
            label={t('diagramSettings.title')}
            value={tab}
            onChange={setTab}
            items={[
              { value: 'cards', label: t('diagramSettings.tabCards') },
              { value: 'export', label: t('diagramSettings.tabExport') },
            ]}
          />
          <TabPanel id={tabs} value={tab}>
            {tab === 'cards' ? <CardsPart {...part} /> : <TitleBlockPart {...part} />}
          </TabPanel>
        </>
      ) : (
        <>
          <NameField {...part} />
          <TitleBlockPart {...part} />
        </>
      )}
    </WritingDialog>
  )
}

function NameField({ draft, change }: PartProps) {
  const { t } = useStrings()
  return (
    <TextField label={t('field.name')} value={draft.name} autoFocus onChange={(name) => change({ name })} />
  )
}

function CardsPart({ draft, change }: PartProps) {
  const { t } = useStrings()
  const { columns, fresh, showAspects } = draft
  return (
    <div className="bk-settings">
      <NameField draft={draft} change={change} />
      <div className="bk-settings__aspects">
        <div className="bk-settings__block">
          <h3>{t('diagramSettings.aspects')}</h3>
          <FieldText>{t('diagramSettings.aspectsHelp')}</FieldText>
          <Switch
            label={t('diagramSettings.showAspects')}
            checked={showAspects}
            onChange={(on) => change({ showAspects: on })}
          />
          {!showAspects && <FieldText>{t('diagramSettings.hiddenNote')}</FieldText>}
          <AspectColumnsEditor
            columns={columns}
            fresh={fresh}
            dimmed={!showAspects}
            onChange={(next, added) => change({ columns: next, fresh: added })}
          />
        </div>
        <CardPreview columns={columns} shown={showAspects} />
      </div>
    </div>
  )
}

function TitleBlockPart({ draft, change }: PartProps) {
  const { t } = useStrings()
  const { props, state } = useEditor()
  const { author, client, documentDate, showTitleBlock } = draft
  const clientFrom = props.client || state.model.name
  return (
    <div className="bk-settings bk-settings__block">
      <FieldText>{t('diagramSettings.presentationHelp')}</FieldText>
      <Switch
        label={t('diagramSettings.showTitleBlock')}
        checked={showTitleBlock}
        onChange={(on) => change({ showTitleBlock: on })}
      />
      <TextField
        label={t('diagramSettings.author')}
        placeholder={state.model.defaultAuthor || t('diagramSettings.authorPlaceholder')}
        value={author}
        disabled={!showTitleBlock}
        onChange={(text) => change({ author: text })}
      />
      <TextField
        label={t('diagramSettings.client')}
        placeholder={clientFrom}
        hint={t('diagramSettings.clientHelp', { name: clientFrom })}
        value={client}
        disabled={!showTitleBlock}
        onChange={(text) => change({ client: text })}
      />
      <DateField
        label={t('diagramSettings.date')}
        hint={t('diagramSettings.dateHelp')}
        value={documentDate}
        disabled={!showTitleBlock}
        onChange={(day) => change({ documentDate: day })}
      />
    </div>
  )
}

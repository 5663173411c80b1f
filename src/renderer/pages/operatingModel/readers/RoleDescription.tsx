import { useState } from 'react'

import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useWritingView } from '#renderer/records/documents/useWritingView.ts'
import { useUnkept } from '#renderer/shell/notKept/useUnkept.ts'

import { editText } from '../edits/fieldEdits.ts'
import { useOperating } from '../operatingParts.ts'
import { QuietLink } from '../readerParts/QuietLink.tsx'
import { Clamped } from './Clamped.tsx'

/** What there is to know of a role beyond its purpose; it may run long, and is written in a window of its own. */
export function RoleDescription({ role }: { readonly role: Role }) {
  const [writing, write] = useState(false)
  return (
    <>
      <DescriptionRead role={role} onWrite={() => write(true)} />
      {/* Apart from what is read, which others may write or take away meanwhile. */}
      {writing && <DescriptionWindow role={role} onClose={() => write(false)} />}
    </>
  )
}

interface DescriptionReadProps {
  readonly role: Role
  readonly onWrite: () => void
}

function DescriptionRead({ role: { description = '' }, onWrite }: DescriptionReadProps) {
  const { t } = useStrings()
  const { readOnly } = useOperating()
  const notKept = useUnkept('role.description')
  const mayWrite = !readOnly && notKept === undefined
  if (description === '') {
    if (readOnly) return null
    return (
      <p className="operating-quiet">
        {notKept === undefined ? (
          <QuietLink onPress={onWrite}>{t('operating.descriptionAdd')}</QuietLink>
        ) : (
          t(notKept)
        )}
      </p>
    )
  }
  return (
    <PanelSection
      title={t('operating.description')}
      aside={mayWrite && <PanelLink onPress={onWrite}>{t('operating.descriptionEdit')}</PanelLink>}
    >
      <Clamped>{renderMarkdown(description)}</Clamped>
      {!readOnly && notKept !== undefined && <p className="operating-quiet">{t(notKept)}</p>}
    </PanelSection>
  )
}

interface DescriptionWindowProps {
  readonly role: Role
  readonly onClose: () => void
}

function DescriptionWindow({ role, onClose }: DescriptionWindowProps) {
  const { t } = useStrings()
  const { model, write } = useOperating()
  const { draft, changed, round, write: draw, over } = useMergedDraft(written(role))
  const { view, views } = useWritingView()

  function save() {
    const now = model.roles.find(({ id }) => id === role.id)
    const next = changed && now ? over(written(now)) : undefined
    if (!changed) onClose()
    else if (next && write(editText('role', role.id, 'description', next.text.trim()))) onClose()
  }
  return (
    <FocusedWindow
      title={t('operating.editingDescription', { name: role.name })}
      views={views}
      changed={changed}
      error={round > 0 ? t('kit.draft.changedMeanwhile') : undefined}
      onSave={save}
      onCancel={onClose}
      data-guide="operating.roleDescription"
    >
      <MarkdownEditor
        variant="pane"
        autoFocus
        label={t('operating.description')}
        value={draft.text}
        shownAs={view}
        renderPreview={renderMarkdown}
        onChange={(text) => draw({ text })}
      />
    </FocusedWindow>
  )
}

const written = ({ description = '' }: Role) => ({ text: description })

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { focusLeaves } from '#renderer/kit/surfaces/focusLeaves.ts'
import { isSafeLinkUrl, normaliseLinks, type ScopeLink } from '#renderer/model/scopes/scopeLinks.ts'

import { NotKept } from './NotKept.tsx'
import { useSettings } from './settingsContext.ts'
import { useFieldLanding } from './useFieldLanding.ts'

export function LinksTab() {
  const { t } = useStrings()
  const { here, readOnly } = useSettings()
  const { value, change, commit, notLanded } = useFieldLanding<readonly ScopeLink[]>({
    field: 'links',
    held: here.links ?? [],
    // A row that says nothing is not kept.
    said: normaliseLinks,
    undo: t('settings.undoLinks'),
  })
  return (
    <SettingsSection title={t('settings.links')} note={t('group.linksHelp')}>
      <div onBlur={(event) => focusLeaves(event) && commit()}>
        {value.map((link, at) => (
          <LinkRow
            // A link has no id, and a row keeps its place while it is typed in.
            // oxlint-disable-next-line react/no-array-index-key
            key={at}
            link={link}
            readOnly={readOnly}
            onChange={(next) => change(value.with(at, next))}
            onRemove={() => commit(value.toSpliced(at, 1))}
          />
        ))}
        {!readOnly && (
          <Button variant="quiet" onClick={() => change([...value, { label: '', url: '' }])}>
            {t('group.addLink')}
          </Button>
        )}
      </div>
      <NotKept notLanded={notLanded} />
    </SettingsSection>
  )
}

interface LinkRowProps {
  readonly link: ScopeLink
  readonly readOnly: boolean
  readonly onChange: (link: ScopeLink) => void
  readonly onRemove: () => void
}

function LinkRow({ link, readOnly, onChange, onRemove }: LinkRowProps) {
  const { t } = useStrings()
  const { label, url } = link
  const address = url.trim()
  return (
    <div className="settings-link">
      <TextField
        label={t('group.linkLabel')}
        value={label}
        readOnly={readOnly}
        autoFocus={label === '' && url === ''}
        onChange={(text) => onChange({ ...link, label: text })}
      />
      <TextField
        label={t('group.linkUrl')}
        placeholder="https://"
        value={url}
        readOnly={readOnly}
        error={address !== '' && !isSafeLinkUrl(address) && t('group.badUrl')}
        onChange={(text) => onChange({ ...link, url: text })}
      />
      {!readOnly && (
        <Button variant="quiet" aria-label={t('group.removeLink', { name: label || url })} onClick={onRemove}>
          {t('settings.remove')}
        </Button>
      )}
    </div>
  )
}

import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { crumbsFor } from '#renderer/shell/navigation/crumbsFor.ts'
import { pageOver } from '#shared/places/place.ts'

import type { FrameParts } from '../frameParts.ts'
import { isThere } from '../notYet.ts'
import { TreeFor } from '../tree/TreeFor.tsx'
import { Crumbs } from './Crumbs.tsx'

interface TrailProps {
  readonly parts: FrameParts
  readonly at: string
  /** As the screen is headed; without it the tree names the scope. */
  readonly name: string | undefined
  readonly capped: boolean
}

/** Where the person is, and the way to every other scope. */
export function Trail({ parts, at, name, capped }: TrailProps) {
  const { t } = useStrings()
  const scopes = flattenScopes(parts.organisation.tree)
  const named = scopes.find(({ path }) => path === at)?.name.trim()
  const current = name || named || (at === ROOT_SCOPE ? t('common.organisation') : at)
  return (
    <Crumbs
      crumbs={crumbsFor(at, scopes, t)}
      current={current}
      currentPath={at}
      onGoHome={(scope) => parts.moves.go({ scope, page: 'home' })}
      capped={capped}
      after={<ScopeSwitcher parts={parts} at={at} name={current} />}
    />
  )
}

function ScopeSwitcher({ parts, at, name }: { parts: FrameParts; at: string; name: string }) {
  const { t } = useStrings()
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const close = () => setAnchor(null)
  const label = t('frame.switchScope')

  return (
    <>
      <IconButton
        size="small"
        label={label}
        aria-haspopup="dialog"
        aria-expanded={anchor !== null}
        data-guide="shell.switchScope"
        onClick={(press) => setAnchor(press.currentTarget)}
      >
        <CaretIcon />
      </IconButton>
      <SurfacePopover
        open={anchor !== null}
        anchorEl={anchor}
        onClose={close}
        anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
        classes={{ paper: 'kit-surface kit-switcher' }}
        slotProps={{ paper: { role: 'dialog', 'aria-label': label } }}
      >
        <TreeFor parts={parts} at={at} page={pageOver(parts.frame.get().place)} onDone={close} findFirst />
        {isThere(parts, 'settings') && parts.writable(at) && (
          <div className="kit-switcher__foot">
            <Button
              variant="quiet"
              size="small"
              onClick={() => {
                close()
                parts.moves.go({ scope: at, page: 'settings' })
              }}
            >
              {t('frame.settingsOf', { name })}
            </Button>
          </div>
        )}
      </SurfacePopover>
    </>
  )
}

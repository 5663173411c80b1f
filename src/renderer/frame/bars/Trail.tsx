/*
 * Draws the way to the current scope as crumbs, followed by a caret that opens a popover with the
 * tree of scopes. Trail works out the scope's path and shown name, and hands both to the switcher.
 * The crumbs and the settings button move through `moves.go`, while the tree is given the current
 * page and closes the popover when it is done.
 */
import { memo, useState, useSyncExternalStore } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useFrameStore, usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { crumbsFor } from '#renderer/shell/navigation/crumbsFor.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { pageOver } from '#shared/places/place.ts'

import { TreeFor } from '../tree/TreeFor.tsx'
import { Crumbs } from './Crumbs.tsx'

interface TrailProps {
  /** It may give way, since nothing else in its row can. */
  readonly capped: boolean
}

/** Where the person is, and the way to every other scope. */
export const Trail = memo(function Trail({ capped }: TrailProps) {
  const { t } = useStrings()
  const { moves, organisation } = useParts()
  const at = useScopeUp()
  const frame = useFrameStore()
  // The snapshot is the name alone, so other changes in the frame store do not draw the trail
  // again.
  const headed = useSyncExternalStore(frame.subscribe, () => frame.get().screen?.name)
  const scopes = flattenScopes(organisation.tree)
  // Gives undefined when no scope has this path, and an empty string when its name is only spaces.
  const named = scopes.find(({ path }) => path === at)?.name.trim()
  // `||` rather than `??` lets an empty name fall through as well. A scope at 'a/b' named '  '
  // takes the screen's name, and without one shows 'a/b'; the root shows the translated word in
  // place of its path.
  const current = named || headed || (at === ROOT_SCOPE ? t('org.kindOrganisation') : at)
  return (
    <Crumbs
      crumbs={crumbsFor(at, scopes, t)}
      current={current}
      currentPath={at}
      onGoHome={(scope) => moves.go({ scope, page: 'home' })}
      capped={capped}
      after={<ScopeSwitcher at={at} name={current} />}
    />
  )
})

function ScopeSwitcher({ at, name }: { at: string; name: string }) {
  const { t } = useStrings()
  const { moves, writable } = useParts()
  const page = pageOver(usePlace())
  // The pressed element is both the popover's anchor and its open state: null means closed.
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
        <TreeFor at={at} page={page} onDone={close} findFirst />
        {writable(at) && (
          <div className="kit-switcher__foot">
            <Button
              variant="quiet"
              size="small"
              onClick={() => {
                // Nothing else here clears the anchor when the place changes, so without this the
                // popover could stay open over the settings page.
                close()
                moves.go({ scope: at, page: 'settings' })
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

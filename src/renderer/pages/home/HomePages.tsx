import type { ComponentType, ReactNode } from 'react'

import {
  BlocksPage,
  ChecksPage,
  PeoplePage,
  RegisterPage,
  ScopeSettingsPage,
  TopicsPage,
} from '#renderer/lazyParts.ts'
import { useHomeScope } from '#renderer/records/home/useHomeScope.ts'
import { WithRecords } from '#renderer/records/home/WithRecords.tsx'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useSourceScreens } from '#renderer/shell/sources/useSourceScreens.ts'
import { ShellBoundary } from '#renderer/shell/window/ShellBoundary.tsx'

/** The door to each page over a home, by the name of the page. */
const DOORS: Readonly<Partial<Record<string, ComponentType>>> = {
  blocks: BlocksPage,
  topics: TopicsPage,
  checks: ChecksPage,
  people: PeoplePage,
  register: RegisterPage,
  settings: ScopeSettingsPage,
}

/** The page that is up over a home, or over the open scope: the app's own, or one that the open source brought. */
export function HomePages() {
  const { page = '' } = usePlace()
  const { kind, source } = useShell()
  const { moves } = useParts()
  const screenProps = useSourceScreens()
  const Door = Object.hasOwn(DOORS, page) ? DOORS[page] : undefined
  if (Door) {
    return (
      <PicturesHere>
        <WithRecords>
          <ShellBoundary key={page} where={page} isPage>
            <Door />
          </ShellBoundary>
        </WithRecords>
      </PicturesHere>
    )
  }

  const brought = kind.pages?.find((each) => each.page === page)
  return (
    brought && (
      <ShellBoundary key={page} where="sourcePage" isPage>
        <brought.Page {...screenProps(source.provider)} page={page} onClose={moves.close} />
      </ShellBoundary>
    )
  )
}

/** Over an open scope such a page shows the texts of the organisation, not those of the scope under it. */
function PicturesHere({ children }: { readonly children: ReactNode }) {
  const { scope: path } = usePlace()
  const scope = useHomeScope(path)
  return (
    <ScopePictures id={scope?.id} path={path} library={scope?.images}>
      {children}
    </ScopePictures>
  )
}

import { ThemeProvider } from '@mui/material/styles'
import { type ReactNode, useState } from 'react'

import type { FrameGiven, HomeActs } from '#renderer/frame/frameParts.ts'
import { AppFrame } from '#renderer/frame/layout/AppFrame.tsx'
import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { ToastBar } from '#renderer/kit/notices/ToastBar.tsx'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type { ModelAt, ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { bareScope, type ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { commandBus } from '#renderer/shell/commands/useHostCommands.ts'
import { type FramePatch, frameStore } from '#renderer/shell/frame/frameStore.ts'
import { FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import { useShellServices } from '#renderer/shell/parts/useShellServices.ts'
import { screenOf } from '#renderer/shell/places/screenOf.ts'
import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import { useProjectOrder } from '#renderer/shell/preferences/useListPreferences.ts'
import type { SourceDescriptor } from '#renderer/shell/sources/providerParts.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { useProviderParts } from '#renderer/shell/sources/useProviderParts.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import type { Place } from '#shared/places/place.ts'

export interface FramedOptions {
  readonly scopes?: readonly ScopeSummary[]
  readonly models?: Readonly<Record<string, Partial<StoredModel>>>
  /** Where the person is; without it on the home of the organisation. */
  readonly frame?: FramePatch
  readonly preferences?: StoredPreferences
  readonly hostMenu?: boolean
  readonly readOnly?: boolean
  readonly source?: SourceDescriptor
  readonly provider?: Partial<FrameGiven['props']['provider']>
  readonly organisation?: HomeActs
  readonly props?: Partial<FrameGiven['props']>
  readonly moves?: Partial<FrameGiven['moves']>
  readonly openScope?: Partial<ScopeSession>
  readonly parts?: Partial<FrameGiven>
}

/** What the frame asked for, and the way for a menu to ask the frame. */
export interface Heard {
  readonly places: Partial<Place>[]
  readonly commands: AppCommand[]
  readonly bus?: CommandBus
}

const SOURCE: SourceDescriptor = { provider: 'browser', name: '', key: '' }
const diagnostics = { report: () => {}, recent: () => [] }
const ignore = () => {}

export function scopeNamed(path: string, name: string, more: Partial<ScopeSummary> = {}): ScopeSummary {
  return { path, name, diagrams: 0, children: [], ...more }
}

/** An open scope, as far as the frame asks of it. */
export const openedScope = (path: string, name = path): ScopeSnapshot => ({
  ...bareScope(path, name),
  id: path,
  revision: '',
  images: [],
})

/** The parts of a shell over nothing stored; `heard` is filled with what the frame asks of it. */
export function useFrameParts(options: FramedOptions, heard: Heard): FrameGiven {
  const { scopes = [], models = {} } = options
  const [preferences] = useState(() => new InMemoryPreferencesStore(options.preferences))
  const services = useShellServices({
    preferences,
    initialPreferences: options.preferences,
    diagnostics,
    screen: ignore,
  })
  const [frame] = useState(() => frameStore(options.frame))
  const [bus] = useState(() => heard.bus ?? commandBus())
  const [tree] = useState(() => scopeTree(scopes))
  const [indexed] = useState(() =>
    Object.entries(models).map(([path, model]): ModelAt => {
      const whole = { name: path, elements: [], relations: [], diagrams: [], ...model }
      return { path, model: indexedModel(whole) }
    }),
  )
  const source = options.source ?? SOURCE
  const go = (to: Partial<Place>) => void heard.places.push(to)
  const providerProps = {
    chrome: [],
    menu: [],
    waysIn: [],
    sourceNeeded: false,
    ...options.provider,
  } as FrameGiven['props']['provider']
  const provider = useProviderParts({ provider: providerProps, source, diagnostics, openSomewhere: go })

  return {
    commands: {
      bus: { ...bus, send: (command: AppCommand) => (heard.commands.push(command), bus.send(command)) },
      homeHistory: { current: undefined },
      homeFiles: { current: undefined },
    },
    frame,
    hostMenu: options.hostMenu ?? false,
    host: {},
    moves: {
      go,
      close: ignore,
      readAgain: ignore,
      screenNow: () => screenOf(frame.get(), (scope) => scope),
      driving: {},
      stop: ignore,
      ...options.moves,
    },
    order: useProjectOrder(services.prefs),
    organisation: {
      tree,
      listed: true,
      listFailed: false,
      ready: true,
      holdsWork: true,
      nameOrganisation: ignore,
      ...options.organisation,
    },
    props: {
      provider: providerProps,
      examples: [],
      onVisitExample: ignore,
      diagnostics,
      offersFirstRun: true,
      hostControls: { editInField: () => false, copyText: () => Promise.resolve(), reload: ignore },
      ...options.props,
    },
    provider: { ...provider, openScope: options.openScope },
    refusals: { list: () => [], subscribe: () => ignore },
    services,
    share: { share: ignore, copy: ignore, close: ignore },
    source,
    todayDay: '2026-06-15',
    tree: { index: indexScopes(indexed), models: indexed },
    writable: () => options.readOnly !== true,
    writes: { treeChanged: ignore },
    ...options.parts,
    // Here every page and command leads somewhere.
    screens: { missing: new Set(), ...options.parts?.screens },
  } as unknown as FrameGiven
}

export function Framed({
  options,
  heard = { places: [], commands: [] },
  children,
}: {
  readonly options: FramedOptions
  readonly heard?: Heard
  readonly children?: ReactNode
}) {
  const parts = useFrameParts(options, heard)
  const { toasts } = parts.services
  return (
    <ThemeProvider theme={parts.services.prefs.theme}>
      <LanguageProvider language={parts.services.prefs.language}>
        <FrameStoreContext value={parts.frame}>
          <AppFrame parts={parts}>{children}</AppFrame>
          <ToastBar toast={toasts.toast} open={toasts.open} onClose={toasts.close} onExited={toasts.exited} />
        </FrameStoreContext>
      </LanguageProvider>
    </ThemeProvider>
  )
}

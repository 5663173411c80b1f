import type { ReactNode } from 'react'
import { useState } from 'react'

import { AppContexts } from '#renderer/app/AppContexts.tsx'
import { type FrameScreens, FrameScreensContext, useFrameScreens } from '#renderer/frame/frameScreens.ts'
import { AppFrame } from '#renderer/frame/layout/AppFrame.tsx'
import { ToastBar } from '#renderer/kit/notices/ToastBar.tsx'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type { ModelAt, ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { bareScope, type ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { commandBus } from '#renderer/shell/commands/useHostCommands.ts'
import { useScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'
import { type FramePatch, frameStore } from '#renderer/shell/frame/frameStore.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import type { HomeActs, ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShellServices } from '#renderer/shell/parts/useShellServices.ts'
import { screenOf } from '#renderer/shell/places/screenOf.ts'
import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import { useProjectOrder } from '#renderer/shell/preferences/useListPreferences.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { useProviderParts } from '#renderer/shell/sources/useProviderParts.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import type { Place } from '#shared/places/place.ts'

import { openShell } from './openShell.ts'

export interface FramedOptions {
  readonly scopes?: readonly ScopeSummary[]
  readonly models?: Readonly<Record<string, Partial<StoredModel>>>
  /** Where the person is; without it on the home of the organisation. */
  readonly frame?: FramePatch
  readonly preferences?: StoredPreferences
  readonly readOnly?: boolean
  readonly organisation?: HomeActs
  /** What the start of the page hands in: the shell, and what stands beside it. */
  readonly props?: Partial<AppProps>
  readonly moves?: Partial<ShellParts['moves']>
  readonly openScope?: Partial<ScopeSession>
  readonly parts?: Partial<ShellParts>
  /** In place of those that load on first use. */
  readonly screens?: Partial<FrameScreens>
}

/** What the frame asked for, and the way for a menu to ask the frame. */
export interface Heard {
  readonly places: Partial<Place>[]
  readonly commands: AppCommand[]
  readonly bus?: CommandBus
}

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

/** The parts of a shell over nothing stored; `heard` is filled with what the screens ask of it. */
export function useFrameParts(options: FramedOptions, heard: Heard): { props: AppProps; parts: ShellParts } {
  const { scopes = [], models = {} } = options
  const [shell] = useState(() => openShell(undefined, options.props))
  const [preferences] = useState(() => new InMemoryPreferencesStore(options.preferences))
  const services = useShellServices({
    preferences,
    initialPreferences: options.preferences,
    diagnostics: shell.diagnostics,
    screen: ignore,
  })
  const [frame] = useState(() => frameStore(options.frame))
  const [refusals] = useState(() => writeRefusals(ignore, ignore))
  const [bus] = useState(() => heard.bus ?? commandBus())
  const [tree] = useState(() => scopeTree(scopes))
  const [indexed] = useState(() =>
    Object.entries(models).map(([path, model]): ModelAt => {
      const whole = { name: path, elements: [], relations: [], diagrams: [], ...model }
      return { path, model: indexedModel(whole) }
    }),
  )
  const go = (to: Partial<Place>) => void heard.places.push(to)
  const props = {
    chromes: [],
    menus: [],
    waysIn: [],
    sourceNeeded: false,
    examples: [],
    onVisitExample: ignore,
    offersFirstRun: true,
    ...shell,
    ...options.props,
  } as unknown as AppProps
  const provider = useProviderParts(props, go)

  const parts = {
    agentServer: { dialogOpen: false, openDialog: ignore, closeDialog: ignore },
    commands: {
      bus: { ...bus, send: (command: AppCommand) => (heard.commands.push(command), bus.send(command)) },
      homeFiles: { current: undefined },
    },
    copies: { note: ignore },
    folds: useScopeFolds(tree),
    frame,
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
      listedNow: false,
      ready: true,
      holdsWork: true,
      nameOrganisation: ignore,
      ...options.organisation,
    },
    people: { current: () => undefined },
    props,
    provider: { ...provider, openScope: options.openScope },
    refusals,
    services,
    share: { share: ignore, copy: ignore, close: ignore },
    todayDay: '2026-06-15',
    tree: { index: indexScopes(indexed), models: indexed, answered: 1 },
    writable: () => options.readOnly !== true,
    writes: { treeChanged: ignore },
    ...options.parts,
  } as unknown as ShellParts
  return { props, parts }
}

interface AroundProps {
  readonly options: FramedOptions
  readonly heard?: Heard
  readonly children?: ReactNode
}

/** Whatever a screen reads of the app. */
export function AppAround({ options, heard = { places: [], commands: [] }, children }: AroundProps) {
  const { props, parts } = useFrameParts(options, heard)
  return (
    <FrameScreensContext value={{ ...useFrameScreens(), ...options.screens }}>
      <AppContexts shell={props} parts={parts}>
        {children}
        <Toasts />
      </AppContexts>
    </FrameScreensContext>
  )
}

/** As a `wrapper`, for a part of a screen that needs no more than some app around it. */
export function InApp({ children }: { readonly children: ReactNode }) {
  return <AppAround options={{}}>{children}</AppAround>
}

function Toasts() {
  const { toasts } = useParts().services
  return <ToastBar toast={toasts.toast} open={toasts.open} onClose={toasts.close} onExited={toasts.exited} />
}

export function Framed({ children, ...around }: AroundProps) {
  return (
    <AppAround {...around}>
      <AppFrame>{children}</AppFrame>
    </AppAround>
  )
}

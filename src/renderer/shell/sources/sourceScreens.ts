import type { ComponentType, ReactNode } from 'react'

import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'

import type { Notify } from '../notices/useToasts.ts'
import type { Unwritten } from '../notKept/useUnwritten.ts'
import type { PreferencesChange } from '../preferences/preferences.ts'
import type { StoredPreferences } from '../preferences/storedPreferences.ts'
import type { ScopeSession } from './scopeSession.ts'

/** What every part of the screens that a source brings is given. */
export interface SourceScreenProps {
  /** Whether its source is the one open. */
  readonly current: boolean
  readonly session?: ScopeSession | undefined
  /** The source's own state, only while it is open. */
  readonly own?: unknown
  open(place: Partial<Place>, options?: { readonly by?: 'provider' }): void
  readonly screen?: Screen | undefined
  readonly movedBy?: MovedBy | undefined
  readonly notify: Notify
  readonly preferences: {
    read(): StoredPreferences
    write(change: PreferencesChange): void
  }
  /** Reads the open scope and the people again, and tells the tree that it changed. */
  reread(): void
  /** Writes what the open scope has not written yet; fails with its reason in the person's words. */
  flush(): Promise<void>
  /** Goes back to where work was kept before. */
  back?: (() => void) | undefined
}

export type MovedBy = 'person' | 'agent' | 'provider'

export interface BarButtonProps extends Pick<
  SourceScreenProps,
  'movedBy' | 'notify' | 'open' | 'own' | 'screen' | 'session'
> {
  readonly where: 'workspace' | 'organisation'
  /** The frame's panel of this source, where it has one. */
  readonly panel?: { readonly open: boolean; set(wanted: boolean): void } | undefined
}

export interface ChipFaceProps {
  readonly label: string
  readonly open: boolean
}

export interface SourcePage {
  readonly page: string
  readonly tabs: readonly string[]
  readonly Page: ComponentType<SourceScreenProps & { readonly page: string; onClose(): void }>
}

/** What a source draws inside the frame, each asked anew as the frame draws. */
export interface SourceFrame {
  /** Also speaks for what the page itself has not written. */
  word?(
    unwritten?: Unwritten,
  ): { readonly text: string; readonly tone: string; readonly short?: string } | undefined
  bands?(): readonly (BandProps & { id: string })[]
  /** The names of the others on a scope's home. */
  alsoHere?(scope: string): readonly string[]
  /** Whether `Hold` stands in place of the page. */
  holding?(): boolean
  /** Whether loading the page again loses nothing. */
  mayReload?(): boolean
  readonly Hold?: ComponentType<SlotProps>
  /** In dialogs, which cover the bands: what keeps their answers from landing. */
  readonly hindrance?: ReactNode
  readonly YourWork?: ComponentType<SlotProps>
  readonly Settle?: ComponentType<SlotProps>
  readonly Panel?: ComponentType<SlotProps>
  /** In the dialog that connects an agent. */
  readonly AgentPanel?: ComponentType<SlotProps>
  readonly Agents?: ComponentType<SlotProps & { localAgent?: (() => void) | undefined }> | undefined
}

export interface SlotProps extends Pick<SourceScreenProps, 'open' | 'own' | 'session'> {
  copyText(text: string): Promise<void>
  closePanel(): void
}

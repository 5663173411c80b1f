import { useEffect, useRef } from 'react'

import type { HostControls } from '#renderer/host/hostControls.ts'
import { setHostOwnsZoomKeys, zoomCanvasInUse } from '#renderer/kit/zoom/canvasInUse.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import { helpAddress } from '#shared/places/helpAddress.ts'

import { goInHistory } from '../navigation/goInHistory.ts'
import type { WayIn } from '../parts/appProps.ts'
import type { HomeFilesDoor, ShellCommands } from '../parts/commands.ts'
import { useLatest } from '../places/useLatest.ts'
import type { ShellPreferences } from '../preferences/useShellPreferences.ts'
import type { HostCommands } from '../sources/shell.ts'
import { useHostCommands } from './useHostCommands.ts'

interface CommandsGiven {
  readonly host: Pick<HostCommands, 'on' | 'zoomWindow'> | undefined
  /** The way to a place that the host's menu opens. */
  readonly hostWay: Pick<WayIn, 'onConnect' | 'onReopen'> | undefined
  readonly prefs: Pick<ShellPreferences, 'chooseTheme' | 'language' | 'moveTextSize' | 'themeMode'>
  readonly openHistory: () => void
  readonly openPreferences: () => void
  readonly openAgent: () => void
  readonly share: () => void
  readonly visitExample: () => void
  readonly hostControls: Pick<HostControls, 'openHelp'>
  /** Given while nobody has said where work is kept: says that this comes first. */
  readonly placeFirst?: (() => void) | undefined
}

/** What works on work or may be kept with it, and pages that stand around it. */
const NEEDS_PLACE: ReadonlySet<AppCommand['type']> = new Set([
  'example',
  'export',
  'history',
  'open',
  'openDocument',
  'preferences',
  'share',
  'snapshot',
])

/** The bus, and the answers to the commands that belong to no screen. All others are left to who listens for them. */
export function useShellCommands(given: CommandsGiven): ShellCommands {
  const bus = useHostCommands(given.host)
  const homeFiles = useRef<HomeFilesDoor | undefined>(undefined)
  const latest = useLatest(given)
  const hasHostMenu = given.host !== undefined

  // A menu of the host hears the keys of its commands before the page does.
  useEffect(() => setHostOwnsZoomKeys(hasHostMenu), [hasHostMenu])

  useEffect(() => bus.on((command) => answer(command, latest.current, homeFiles.current)), [bus, latest])
  return { bus, homeFiles }
}

function answer(command: AppCommand, given: CommandsGiven, files: HomeFilesDoor | undefined): void {
  if (given.placeFirst && NEEDS_PLACE.has(command.type)) return given.placeFirst()
  switch (command.type) {
    case 'connect':
      return given.hostWay?.onConnect()
    case 'reopen':
      return given.hostWay?.onReopen?.(command.key)
    case 'theme':
      return given.prefs.chooseTheme(command.mode)
    case 'textSize':
      return given.prefs.moveTextSize(command.how)
    case 'zoom':
      return zoomCanvasInUse(command.how) ? undefined : given.host?.zoomWindow(command.how)
    case 'preferences':
      return given.openPreferences()
    case 'connectAgent':
      return given.openAgent()
    case 'share':
      return given.share()
    case 'history':
      return given.openHistory()
    case 'example':
      return given.visitExample()
    case 'export':
      return files?.exportWorkingFile()
    case 'open':
      return files?.open()
    case 'openDocument':
      return files?.openDocument(command.name, command.bytes)
    case 'manual': {
      const { section } = command
      const { language, themeMode } = given.prefs
      const place = {
        language,
        ...(themeMode !== 'system' && { theme: themeMode }),
        ...(section !== undefined && { section }),
      }
      return given.hostControls.openHelp(helpAddress(place))
    }
    case 'back':
    case 'forward':
      return goInHistory(command.type)
    default:
      return undefined
  }
}

/*
 * Looks for newer builds, offers them and sees an accepted one through to its installation. A
 * check goes either to a feed, whose builds can be downloaded and installed in place, or to the
 * release page, whose builds are opened in the browser. The stage tells how far an accepted build
 * has come, and a pending offer waits to be repeated at the quit. The host is to call start first,
 * beforeQuit when a quit is near and installOnQuit last. Boxes share one flag, so a second one is
 * dropped while the first is open.
 */
import type { UpdateSettings, UpdateSettingsPatch } from '#bridge/channels/settings.ts'
import type { MessageBox } from '#desktop/runtime.ts'

import { type Installation, NOT_IN_PLACE, selfReplacement } from './installation.ts'
import type { Installer } from './installer.ts'
import { isNewerVersion, parseVersion } from './newerVersion.ts'
import type { Release } from './releaseFeed.ts'
import {
  downloadingBox,
  FEED_UNREACHABLE,
  offerByHand,
  offerInPlace,
  RELEASES_UNREACHABLE,
  restartBox,
  upToDateBox,
} from './updateBoxes.ts'
import type { Feed } from './updateFeed.ts'
import { updateLog } from './updateLog.ts'
import type { KeptUpdateSettings } from './updateSettings.ts'

/**
 * 6 hours × 3,600,000 ms = 21,600,000 ms.
 */
const RECHECK_INTERVAL_MS = 21_600_000

export interface UpdatesHost {
  /** The running version. */
  readonly version: string
  readonly installation: Installation
  readonly settings: KeptUpdateSettings
  /** Where new builds come from: a feed with its installer, or else the release page. */
  readonly source: { readonly feed: Feed; readonly installer: Installer } | LatestRelease
  message(box: MessageBox): Promise<number>
  /**
   * Taken off the host and called by itself, so an implementation must not rely on being called as
   * a method.
   */
  openAddress(address: string): Promise<unknown>
  restart(): void
}

/**
 * Undefined means that no release could be read, not that there is nothing new.
 */
type LatestRelease = (channel: UpdateSettings['channel']) => Promise<Release | undefined>

/**
 * Moves from idle to downloading to ready; a failed download leads back to idle.
 */
type Stage = { readonly kind: 'idle' } | { readonly kind: 'downloading' | 'ready'; readonly version: string }

interface Offer {
  readonly release: Release
  /** Why this copy does not update itself, where it otherwise would. */
  readonly reason?: string
}

/** Finds new builds and offers them, one box at a time. */
export class Updates {
  readonly #host: UpdatesHost
  #stage: Stage = { kind: 'idle' }
  /** Offered once more when the person quits. */
  #pending: Offer | undefined
  #boxIsOpen = false
  /**
   * Set once a quit has been held up or a restart agreed to, and not cleared after that, so that
   * the person is not asked again on the way out.
   */
  #quitWasHeld = false
  #runs = false
  #timer: NodeJS.Timeout | undefined

  constructor(host: UpdatesHost) {
    this.#host = host
  }

  /** Looks for builds now and every six hours, as far as the person lets it. */
  async start(): Promise<void> {
    // Set even if checks turn out to be off, so that turning them on later can start the timer.
    this.#runs = true
    const { settings, source } = this.#host
    updateLog(
      'feed' in source ? `updates from the feed at ${source.feed.url}` : 'updates from the release page',
    )
    const { checkAutomatically } = await settings.read()
    if (!checkAutomatically) return
    // Comes before the check, which may wait a long time for an answer to its box.
    this.#schedule(checkAutomatically)
    await this.#check({ asked: false })
  }

  checkForUpdatesNow(): Promise<void> {
    return this.#check({ asked: true })
  }

  /** To be waited for when the application is about to quit: a build that waits is offered once more. */
  async beforeQuit(): Promise<void> {
    if (this.#quitWasHeld || this.#boxIsOpen || !this.#pending) return
    this.#quitWasHeld = true
    await this.#offerByHand(this.#pending)
  }

  /** The last thing before the process ends: puts a downloaded build in the place of this one. */
  async installOnQuit({ restarts }: { readonly restarts: boolean }): Promise<void> {
    const { source } = this.#host
    // Only a feed's build can be ready; the second test tells the type checker so. A failure is
    // logged and does not stop the quit.
    if (this.#stage.kind !== 'ready' || !('installer' in source)) return
    const { version } = this.#stage
    await source.installer.install(restarts).catch((cause: unknown) => logFailure(version, cause))
  }

  async changeSettings({ checkAutomatically, channel }: UpdateSettingsPatch): Promise<UpdateSettings> {
    const before = await this.#host.settings.read()
    // Holds just these two settings, so the skipped version survives the change. A field missing
    // from the patch keeps its present value.
    const after = {
      checkAutomatically: checkAutomatically ?? before.checkAutomatically,
      channel: channel ?? before.channel,
    }
    const isOtherChannel = after.channel !== before.channel
    if (!isOtherChannel && after.checkAutomatically === before.checkAutomatically) return before

    const settings = await this.#host.settings.change(after)
    this.#schedule(after.checkAutomatically)
    // A change of channel checks at once, even with automatic checks off, but not before start. It
    // is not awaited, or the caller would wait for the person to answer a box.
    if (isOtherChannel && this.#runs) void this.#check({ asked: false })
    return settings
  }

  #schedule(checkAutomatically: boolean) {
    // Clearing first keeps it to one timer at a time, however often the settings change.
    clearInterval(this.#timer)
    if (!checkAutomatically || !this.#runs) return
    // Without unref the timer alone would keep the process alive.
    this.#timer = setInterval(() => void this.#check({ asked: false }), RECHECK_INTERVAL_MS).unref()
  }

  #check(how: { readonly asked: boolean }): Promise<void> {
    const { source } = this.#host
    return 'feed' in source ? this.#checkFeed(source, how) : this.#checkReleases(source, how)
  }

  async #checkReleases(latest: LatestRelease, { asked }: { readonly asked: boolean }) {
    const { version: current, settings } = this.#host
    const { channel, skippedVersion } = await settings.read()
    const release = await latest(channel)
    updateLog(
      release
        ? `latest is ${release.version}, running ${current} (${release.downloadUrl})`
        : 'no release could be read',
    )
    // A skipped version is passed over in silence, but not when the person asks.
    const isOffered = release && (asked || release.version !== skippedVersion)
    if (isOffered && isNewerVersion(release.version, current)) return this.#offerByHand({ release })
    if (asked) await this.#show(release ? upToDateBox(current) : RELEASES_UNREACHABLE)
  }

  async #checkFeed(
    { feed, installer }: { readonly feed: Feed; readonly installer: Installer },
    { asked }: { readonly asked: boolean },
  ) {
    // After a build has been accepted the feed is not read again; a person who asks is told where
    // that build stands.
    if (this.#stage.kind !== 'idle') return asked ? this.#showStage(this.#stage) : undefined

    const { version: current, settings, openAddress } = this.#host
    const { channel, skippedVersion } = await settings.read()
    // The catch returns nothing, so an undefined version below means the check failed.
    const version = await installer.check(channel).catch((cause: unknown) => {
      updateLog(`feed check failed: ${String(cause)}`)
    })
    updateLog(
      version === undefined
        ? 'the feed could not be read'
        : `feed says ${version}, running ${current} (${feed.url})`,
    )
    if (version !== undefined) {
      // On the stable channel "2.0.0-beta.1" is not offered, nor is a version that cannot be
      // parsed.
      const isForChannel = channel === 'beta' || parseVersion(version)?.prerelease === ''
      const isOffered = isForChannel && (asked || version !== skippedVersion)
      if (isOffered && isNewerVersion(version, current)) return this.#offerInPlace(feed, installer, version)
    }
    if (!asked) return
    const answer = await this.#show(version === undefined ? FEED_UNREACHABLE : upToDateBox(current))
    // The box that says all is up to date has "OK" at index 0 too, so the answer alone does not
    // tell whether to open the page.
    if (version === undefined && answer === 0) await openAddress(feed.page)
  }

  async #offerByHand(offer: Offer) {
    const { version: current, settings, openAddress } = this.#host
    const { release, reason } = offer
    // Kept before the box shows, so that the offer also survives when another box is open and this
    // one is dropped.
    this.#pending = offer
    const box = offerByHand({ version: release.version, current, reason }, await this.#checkbox())
    const answer = await this.#show(box)
    // 0 downloads and 2 skips. "Later" and a dropped box leave the offer pending for the quit.
    if (answer !== 0 && answer !== 2) return

    this.#pending = undefined
    await (answer === 0
      ? openAddress(release.downloadUrl)
      : settings.change({ skippedVersion: release.version }))
  }

  async #offerInPlace(feed: Feed, installer: Installer, version: string) {
    const { version: current, installation, settings } = this.#host
    // What the installation says comes first; the installer's own limits count only if it has no
    // objection.
    const reason = selfReplacement(installation) ?? (installer.canInstall ? undefined : 'platform')
    if (reason !== undefined) {
      updateLog(`cannot replace itself here (${reason}); offering the download page`)
      return this.#offerByHand({ release: byHand(feed, version), reason: NOT_IN_PLACE[reason] })
    }
    const answer = await this.#show(offerInPlace(version, current, await this.#checkbox()))
    // Not awaited, so the check ends here and the download goes on in the background.
    if (answer === 0) void this.#download(feed, installer, version)
    if (answer === 2) await settings.change({ skippedVersion: version })
  }

  async #download(feed: Feed, installer: Installer, version: string) {
    // Set before the first await, so a check that begins during the download makes no second
    // offer.
    this.#stage = { kind: 'downloading', version }
    this.#pending = undefined
    try {
      await installer.download(version)
    } catch (cause) {
      logFailure(version, cause)
      // Back to idle before the offer by hand, so that later checks read the feed again.
      this.#stage = { kind: 'idle' }
      const reason = 'The update could not be downloaded and installed.'
      return this.#offerByHand({ release: byHand(feed, version), reason })
    }
    this.#stage = { kind: 'ready', version }
    updateLog(`${version} is downloaded and ready`)
    await this.#showStage(this.#stage)
  }

  /** Where an update stands that the person has accepted. */
  async #showStage({ kind, version }: Exclude<Stage, { readonly kind: 'idle' }>) {
    const answer = await this.#show(kind === 'ready' ? restartBox(version) : downloadingBox(version))
    // "OK" in the downloading box is index 0 as well and must not restart anything.
    if (kind !== 'ready' || answer !== 0) return
    updateLog(`restarting into ${version}`)
    // Comes before the restart, so that beforeQuit does not hold up the quit it causes.
    this.#quitWasHeld = true
    this.#host.restart()
  }

  /** The button pressed; nothing while another of these boxes is open, whose offer the next check repeats. */
  async #show(box: MessageBox): Promise<number | undefined> {
    // Undefined equals none of the button indexes, so callers take it as no choice.
    if (this.#boxIsOpen) return undefined
    this.#boxIsOpen = true
    try {
      return await this.#host.message(box)
    } finally {
      // Also runs when the box fails; otherwise no further box would ever show.
      this.#boxIsOpen = false
    }
  }

  async #checkbox() {
    const { checkAutomatically } = await this.#host.settings.read()
    return {
      label: 'Check for updates automatically',
      checked: checkAutomatically,
      // Goes through changeSettings and not straight to the store, so that the timer follows the
      // choice too.
      changed: (checked: boolean) => void this.changeSettings({ checkAutomatically: checked }),
    }
  }
}

/**
 * Here a person is sent to the feed's page, so it serves as both addresses.
 */
const byHand = ({ page }: Feed, version: string): Release => ({ version, pageUrl: page, downloadUrl: page })

const logFailure = (version: string, cause: unknown) =>
  updateLog(`${version} could not be downloaded and installed: ${String(cause)}`)

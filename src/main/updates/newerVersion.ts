import { byId } from '#shared/order.ts'

export interface Version {
  readonly numbers: readonly [major: number, minor: number, patch: number]
  /** Empty for a release. */
  readonly prerelease: string
}

export function parseVersion(text: string): Version | undefined {
  const read = /^[vV]?(\d+)(?:\.(\d+))?(?:\.(\d+))?(?:-([^+]*))?(?:\+.*)?$/s.exec(text.trim())
  if (!read) return undefined
  const [, major, minor = 0, patch = 0, prerelease = ''] = read
  return { numbers: [Number(major), Number(minor), Number(patch)], prerelease }
}

/** A release is newer than all its prereleases. What is no version is never newer. */
export function isNewerVersion(latest: string, current: string): boolean {
  const [one, other] = [parseVersion(latest), parseVersion(current)]
  if (!one || !other) return false

  for (const [index, number] of one.numbers.entries()) {
    if (number !== other.numbers[index]) return number > other.numbers[index]!
  }
  if (one.prerelease === '' || other.prerelease === '')
    return one.prerelease === '' && other.prerelease !== ''
  return byParts(one.prerelease.split('.'), other.prerelease.split('.')) > 0
}

function byParts(one: readonly string[], other: readonly string[]): number {
  for (const [index, part] of one.entries()) {
    const against = other[index]
    if (against === undefined) return 1
    const areNumbers = /^\d+$/.test(part) && /^\d+$/.test(against)
    const order = areNumbers ? Number(part) - Number(against) : byId(part, against)
    if (order !== 0) return order
  }
  return one.length - other.length
}

import { statfsSync } from 'node:fs'

/** Ends here on a disk that is too full: whatever runs into its end later dies without a reason. */
export function makeSureOfRoom(megabytes, purpose) {
  const { bavail, blocks, bsize } = statfsSync('.')
  const free = Math.floor((bavail * bsize) / 1e6)
  // Some network disks do not tell their size.
  if (blocks === 0 || free >= megabytes) return
  console.error(`${purpose} needs ${megabytes} MB of room, and this disk has ${free} MB left.`)
  process.exit(1)
}

import type { LandscapeApplication } from '#renderer/model/technology/landscape.ts'

/** How many scopes keep the applications; this one is one of them. */
export function scopesOf(applications: readonly LandscapeApplication[]): number {
  return new Set(applications.map(({ keeper }) => keeper)).size
}

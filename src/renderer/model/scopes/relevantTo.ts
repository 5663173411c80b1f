import { dayBefore } from '../kinds/storedDays.ts'
import { same } from '../lists/sameData.ts'

/** Says where a topic is relevant, from one day until another; without an end it stands. */
export type RelevantLink = { readonly path: string; readonly from?: string; readonly until?: string }

type Links = readonly RelevantLink[]

export function linkHolds({ from, until }: RelevantLink, day: string): boolean {
  return (from === undefined || from <= day) && (until === undefined || day <= until)
}

function sameLink(one: RelevantLink, other: RelevantLink): boolean {
  return same(one, other)
}

/** A path to which a link stands already gets no second one. */
export function withLink(links: Links, path: string, from?: string): Links {
  const stands = links.some((link) => link.path === path && link.until === undefined)
  return stands ? links : [...links, { path, ...(from !== undefined && { from }) }]
}

export function withoutLink(links: Links, link: RelevantLink): Links {
  return links.filter((each) => !sameLink(each, link))
}

/** The day is the last on which it holds; a link that had not begun by then never was. */
export function endedOn(links: Links, link: RelevantLink, day: string): Links {
  if (link.from !== undefined && day < link.from) return withoutLink(links, link)
  return links.map((each) => (sameLink(each, link) ? { ...each, until: day } : each))
}

/** Ends what holds of a path today. A standing link may have been added beside one that has an end. */
export function stoppedToday(links: Links, path: string, today: string): Links {
  return links
    .filter((each) => each.path === path && linkHolds(each, today))
    .reduce((left, link) => endedOn(left, link, dayBefore(today)), links)
}

export function withDays(
  links: Links,
  link: RelevantLink,
  { from, until }: { readonly from?: string | undefined; readonly until?: string | undefined },
): Links {
  const { path } = link
  return links.map((each) =>
    sameLink(each, link) ? { path, ...(from && { from }), ...(until && { until }) } : each,
  )
}

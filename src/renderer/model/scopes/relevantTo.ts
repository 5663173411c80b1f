import { dayBefore } from '../kinds/storedDays.ts'
import { mergeDraft } from '../lists/mergeDraft.ts'
import { same } from '../lists/sameData.ts'

/** Says where a topic is relevant, from one day until another; without an end it stands. */
export type RelevantLink = { readonly path: string; readonly from?: string; readonly until?: string }

type Links = readonly RelevantLink[]

export function linkHolds({ from, until }: RelevantLink, day: string): boolean {
  return (from === undefined || from <= day) && (until === undefined || day <= until)
}

/** A path to which a link stands already gets no second one. */
export function withLink(links: Links, path: string, from?: string): Links {
  const stands = links.some((link) => link.path === path && link.until === undefined)
  return stands ? links : [...links, { path, ...(from !== undefined && { from }) }]
}

/**
 * The link as it stands now: others may have given it another day. Nothing where it is gone, or no longer tells itself
 * from another one.
 */
function linkNow(links: Links, link: RelevantLink): RelevantLink | undefined {
  const isNear = ({ path, from, until }: RelevantLink) =>
    path === link.path && (from === link.from || until === link.until)
  const [near, another] = links.filter(isNear)
  return links.find((each) => same(each, link)) ?? (another ? undefined : near)
}

export function withoutLink(links: Links, link: RelevantLink): Links {
  const there = linkNow(links, link)
  return links.filter((each) => each !== there)
}

/** The day is the last on which it holds; a link that had not begun by then never was. */
export function endedOn(links: Links, link: RelevantLink, day: string): Links | undefined {
  if (link.from !== undefined && day < link.from) return withoutLink(links, link)
  return withDays(links, link, { ...link, until: day })
}

/** Ends what holds of a path today. A standing link may have been added beside one that has an end. */
export function stoppedToday(links: Links, path: string, today: string): Links {
  return links
    .filter((each) => each.path === path && linkHolds(each, today))
    .reduce((left, link) => endedOn(left, link, dayBefore(today)) ?? left, links)
}

/** Nothing where others have given the link another day in place of the same one. */
export function withDays(
  links: Links,
  link: RelevantLink,
  { from, until }: { readonly from?: string | undefined; readonly until?: string | undefined },
): Links | undefined {
  const there = linkNow(links, link)
  if (!there) return undefined
  const draft = { path: link.path, ...(from && { from }), ...(until && { until }) }
  const { record, clashes } = mergeDraft<RelevantLink>({ started: link, draft, now: there })
  return clashes.length === 0 ? links.map((each) => (each === there ? record : each)) : undefined
}

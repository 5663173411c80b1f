import type { Ability, AppMenuItem, MenuHost } from '#shared/appCommands/menuTables.ts'

export type Abilities = { readonly [Can in Ability]: boolean }

/** The entries of a menu that a host shows: no rule at either end, and never two together. */
export function offered(
  entries: readonly AppMenuItem[],
  host: MenuHost,
  can: Abilities,
): readonly AppMenuItem[] {
  const kept: AppMenuItem[] = []
  for (const entry of entries) {
    // The folders last open are drawn by the host's own menu alone.
    if (entry.kind === 'recent') continue
    if (entry.kind === 'separator') {
      if (kept.length > 0 && kept.at(-1)?.kind !== 'separator') kept.push(entry)
    } else if (entry.on.includes(host) && (entry.needs ?? []).every((need) => can[need])) {
      kept.push(entry)
    }
  }
  return kept.at(-1)?.kind === 'separator' ? kept.slice(0, -1) : kept
}

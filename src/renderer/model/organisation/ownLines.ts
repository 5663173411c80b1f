import type { HolderLine, LineKind, UnitLine } from '../kinds/reportingLine.ts'

/** The lines with this one in the place of that of its kind; without one, that of the kind goes. */
export function linesWith<L extends { readonly kind: LineKind }>(
  lines: readonly L[],
  kind: LineKind,
  line?: L,
): L[] {
  return withLine(lines, (each) => each.kind === kind, line)
}

/** A holder's own lines with a new one. */
export function personLinesWith(lines: readonly HolderLine[] | undefined, line: HolderLine): HolderLine[] {
  return linesWith(lines ?? [], line.kind, line)
}

/** A line by nesting says who manages, whatever kind it was given. */
export function kindOfUnitLine({ to, kind }: UnitLine): LineKind {
  return to ? kind : 'solid'
}

/** A unit's own lines with a new one, in the place of that of the same role and kind. */
export function unitLinesWith(lines: readonly UnitLine[] | undefined, line: UnitLine): UnitLine[] {
  const isReplaced = (each: UnitLine) =>
    each.role === line.role && kindOfUnitLine(each) === kindOfUnitLine(line)
  return withLine(lines ?? [], isReplaced, line)
}

/** A unit's own lines without those of a role, or without that of one kind. */
export function unitLinesWithout(
  lines: readonly UnitLine[] | undefined,
  roleId: string,
  kind?: LineKind,
): UnitLine[] {
  const goes = (line: UnitLine) =>
    line.role === roleId && (kind === undefined || kindOfUnitLine(line) === kind)
  return (lines ?? []).filter((line) => !goes(line))
}

function withLine<L>(lines: readonly L[], isReplaced: (line: L) => boolean, line?: L): L[] {
  const at = lines.findIndex(isReplaced)
  const others = lines.filter((each) => !isReplaced(each))
  if (line === undefined) return others
  return others.toSpliced(at < 0 ? others.length : at, 0, line)
}

import type { DiagramDefinition } from '../kinds/diagram.ts'

type DatedView = Pick<DiagramDefinition, 'asOf' | 'kind'>

/** The day that a map keeps: its own, else that of the scope's sheet, which shows the same functions. */
export function mapDay({ asOf }: DatedView, views: Iterable<DatedView>, today: string): string {
  return asOf ?? [...views].find(({ kind }) => kind === 'sheet')?.asOf ?? today
}

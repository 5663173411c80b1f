import type { Principle } from '#renderer/model/kinds/principle.ts'
import { formatAspectNumber, formatPrincipleNumber } from '#renderer/model/principles/aspects.ts'

export function printedNumber({ number }: Pick<Principle, 'number'>, aspect?: number): string {
  return aspect === undefined ? formatPrincipleNumber(number) : formatAspectNumber(number, aspect)
}

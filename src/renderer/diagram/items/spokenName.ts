import type { BoardInputs } from './boardItems.ts'

/** What a card or a line is called to those who listen: its name, and what its frame tells the eye. */
export function spokenName(name: string, isSelected: boolean, { selectedWord }: BoardInputs): string {
  return isSelected && selectedWord ? `${name}, ${selectedWord}` : name
}

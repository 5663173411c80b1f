const PADDING = 14
const LETTER = 6.6

/** Whether a name will probably not fit its tile. It is an estimate, since letters are not equally wide. */
export function nameLikelyCut(name: string, tileWidth: number, lines = 3): boolean {
  const lettersInLine = Math.max(1, Math.floor((tileWidth - PADDING) / LETTER))
  return Math.ceil(name.trim().length / lettersInLine) > lines
}

import { scopeSaid } from './scopeSaid.ts'

/** A scope without views opens on its home, where nothing can be changed. */
export function onlyHomeOf(path: string): string {
  return `only the home of ${scopeSaid(path)} is up; app.open with scope "${path}" and page decisions opens the scope itself`
}

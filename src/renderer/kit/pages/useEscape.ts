import { claimKey, keyClaimed } from '../keys/keyClaims.ts'
import { usePageKeys } from '../keys/usePageKeys.ts'
import { leavesFieldFirst } from './leavesFieldFirst.ts'

/** Leaves what is read on a part of a page when Escape is pressed there, or with the focus nowhere in particular. */
export function useEscape(part: () => Element | null | undefined, leave: () => void, isOn = true): void {
  usePageKeys(
    'afterControls',
    (press) => {
      if (press.key !== 'Escape' || keyClaimed(press) || !(press.target instanceof Node)) return
      const here = part()
      // Once somebody has left a field, the focus is on what holds the page.
      if (!here || !(here.contains(press.target) || press.target.contains(here))) return
      claimKey(press)
      if (!leavesFieldFirst(press)) leave()
    },
    isOn,
  )
}

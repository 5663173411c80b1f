import { meIdIn } from '#renderer/model/people/registerEntry.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

/**
 * Who signs what is written here, and the register that knows them; it is absent until it was read. Where people sign
 * in they write as themselves, and an account that stands for nobody in the register signs nothing.
 */
export function useWriter() {
  const { access } = usePersonNames()
  if (!access?.people) return { maySign: false }
  const me = meIdIn(access.me, access.people)
  return { register: access, me, maySign: me !== undefined || !access.meSaid }
}

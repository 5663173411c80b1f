import { meIdIn } from '#renderer/model/people/registerEntry.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

/** Who signs what is written here, and the register that knows them; it is absent until it was read. */
export function useWriter() {
  const { access } = usePersonNames()
  return access?.people ? { register: access, me: meIdIn(access.me, access.people) } : {}
}

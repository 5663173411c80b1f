/** Why a change was not made, where there was one to make. */
export function Refused({ why }: { readonly why: string | undefined }) {
  if (why === undefined) return null
  return (
    <p role="alert" className="operating-refused">
      {why}
    </p>
  )
}

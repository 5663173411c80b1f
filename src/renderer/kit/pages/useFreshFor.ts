import { useEffectEvent, useLayoutEffect } from 'react'

/** Runs a reset for each new subject, so that a form starts empty for every record it is opened for. */
export function useFreshFor<Subject>(
  subject: Subject | null | undefined,
  identify: (subject: Subject) => unknown,
  reset: (subject: Subject) => void,
): void {
  const identity = subject == null ? undefined : identify(subject)
  const begin = useEffectEvent(() => {
    if (subject != null) reset(subject)
  })
  useLayoutEffect(() => begin(), [identity])
}

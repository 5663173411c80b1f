const SYSTEMS = [
  [/^Mac/, 'macOS'],
  [/^Win/, 'Windows'],
  [/^Linux/, 'Linux'],
  [/^iP(hone|ad|od)/, 'iOS'],
  [/^Android/, 'Android'],
] as const

/** The operating system, by the name that people know. */
export function thisSystem(
  page: Pick<Navigator, 'platform'> & { readonly userAgentData?: { readonly platform?: string } } = navigator,
): string {
  const older = page.platform
  return (
    page.userAgentData?.platform || SYSTEMS.find(([begins]) => begins.test(older))?.[1] || older || 'unknown'
  )
}

const CONTROLS =
  ':is(input:not([type="hidden"]), textarea, select, button):not(:disabled), [tabindex]:not([tabindex="-1"])'

/** Puts the focus into a field of a settings page; answers whether it holds anything that takes it. */
export function focusSettingsField(page: ParentNode, name: string): boolean {
  // The name may come from an address, so it is compared and never made part of a selector.
  const field = [...page.querySelectorAll<HTMLElement>('[data-field]')].find(
    (each) => each.dataset['field'] === name,
  )
  const control = field?.querySelector<HTMLElement>(CONTROLS)
  if (!control) return false
  control.focus({ preventScroll: true })
  control.scrollIntoView({ block: 'nearest' })
  return true
}

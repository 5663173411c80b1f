/** What a label's name comes down to; two names with one slug are the same label. Empty without a letter or digit. */
export const labelSlug = (name: string): string =>
  name
    .toLowerCase()
    .normalize('NFD')
    .replaceAll(/[\u0300-\u036F]/g, '')
    .replaceAll(/[^a-z0-9]+/g, '-')
    .replaceAll(/^-|-$/g, '')

/** What the labels of one scope begin with, so that they stay apart from those of others. */
export const isLabelSpace = (text: string): boolean =>
  /^([0-9a-f]{8}-([0-9a-f]{4}-){3}[0-9a-f]{12}|f-[a-z0-9]+)$/.test(text)

/** Whether a tag is a scope's label, "<label space>/<slug>"; every other one is the whole folder's. */
export function isSpacedLabel(tag: string): boolean {
  const [space = '', ...slug] = tag.split('/')
  return isLabelSpace(space) && /^[a-z0-9]+(-[a-z0-9]+)*$/.test(slug.join('/'))
}

import type { PaletteGroup } from './elementPalette.ts'

interface Look {
  /** The editor's style sheet. */
  readonly css: string
  /** The ground of a drawing in the dark look. */
  readonly darkColor: string
}

/** They lead to the web, or make what the app makes itself. */
const NOT_OFFERED = ['exportPdf', 'exportUrl', 'exportHtml', 'embed']

/** What the drawing editor is told before it opens. Drawings are stored as text that people can read. */
export function drawingConfig(libs: readonly PaletteGroup[], { css, darkColor }: Look) {
  return {
    compressXml: false,
    hideMenuItems: NOT_OFFERED,
    defaultLibraries: 'elements;c4',
    enabledLibraries: ['elements', 'c4'],
    expandLibraries: true,
    sidebarTitles: true,
    sidebarTitleSize: 11,
    thumbWidth: 88,
    thumbHeight: 28,
    customCss: css,
    darkColor,
    libraries: [{ entries: [{ id: 'elements', libs }] }],
  }
}

import { SCALE } from '#renderer/kit/theme/tokens.ts'
import { type AccentShades, coloursOf } from '#renderer/kit/theme/tokenVariables.ts'

type Colour = keyof ReturnType<typeof coloursOf>
type Rule = readonly [selectors: string, declarations: Readonly<Record<string, string>>]

/** Dresses the drawing editor in the colours and type of the app. Its own dark switch picks between the two looks. */
export function drawingSkin(shades?: AccentShades): string {
  const [light, dark] = [coloursOf('light', shades), coloursOf('dark', shades)]
  const colour = (name: Colour) => `light-dark(${light[name]}, ${dark[name]})`
  const ground = (name: Colour, ink: Colour = 'ink') => ({
    'background-color': colour(name),
    color: colour(ink),
  })
  const font = { 'font-family': SCALE['font-ui'] }
  const bordered = { ...ground('surface'), 'border-color': colour('line') }
  const chosen = { 'background-color': colour('selected-soft') }

  const rules: readonly Rule[] = [
    ['&, .geEditor *', font],
    ['&.geEditor, .geEditor > *, .geBackground', ground('ground')],
    ['.geDiagramContainer', { 'background-color': colour('canvas-ground') }],
    [
      '.geMenubarContainer, .geToolbarContainer, .geSidebarContainer, .geFormatContainer, .geFooterContainer, .geTabContainer, .geTabItem, .geZoomInput, .mxWindow, .mxWindowPane, .geDialog, .mxPopupMenu',
      bordered,
    ],
    ['.geSidebar, .geTitle, .geFormatSection, .geFormatTitle', bordered],
    [
      '.geTitle, .geTitle:hover, .geTitle:focus',
      { 'font-size': '12px', 'font-weight': '600', 'background-color': 'transparent', color: colour('ink') },
    ],
    ['.geItem > div', { color: colour('ink-2'), 'font-size': '11px', 'line-height': '1.2' }],
    [
      '.geBtn, .gePrimaryBtn',
      { ...ground('surface'), 'border-radius': '2px', 'border-color': colour('line-strong') },
    ],
    ['.gePrimaryBtn', { ...ground('accent', 'on-accent'), 'border-color': colour('accent') }],
    ['.geLabel:hover, .geItem:hover, .geToolbarButton:hover, .mxPopupMenuItemHover', chosen],
    // The window with the shapes, as it first stands, would lie over the pages of the drawing.
    ['.geTabContainer', { left: '236px' }],
    ['.geActiveTab, .geTabContainer .geActivePage', { color: colour('accent') }],
    ['input, select, textarea', { ...font, ...ground('surface'), 'border-color': colour('line-strong') }],
    ['.geStatus > a, .geTabContainer a, img[src*="github"]', { display: 'none' }],
  ]
  return rules.map(ruleText).join('\n')
}

/** Without such weight the editor's own style wins. */
function ruleText([selectors, declarations]: Rule): string {
  const heads = selectors
    .split(', ')
    .map((each) => (each.startsWith('&') ? `html body${each.slice(1)}` : `html body ${each}`))
  const body = Object.entries(declarations).map(([name, value]) => `${name}: ${value} !important`)
  return `${heads.join(', ')} { ${body.join('; ')} }`
}

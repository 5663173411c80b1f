/* global App, Editor, EditorUi, Graph, Menus, Sidebar, mxCodecRegistry, mxEdgeHandler, mxEvent, mxGraphModel, mxObjectCodec, mxStylesheetCodec, mxUtils, mxVertexHandler */
// Runs in the editor's frame, after its own scripts: makes it store readable text, and speak of elements.
const tell = (message) => window.parent.postMessage(JSON.stringify(message), '*')
let ui

/** Wraps a method of the editor; `around` is handed the method as it was. */
function wrap(owner, name, around) {
  const before = owner[name]
  owner[name] = function (...given) {
    return around.call(this, (...passed) => before.apply(this, passed), ...given)
  }
}

// The text of a drawing is always plain, without the time and the browser of whoever saved it.
wrap(EditorUi.prototype, 'getFileData', (before, ...given) => {
  given[7] = true
  given[9] = true
  return before(...given)
})
wrap(Graph, 'decompress', (before, text, ...more) => (text?.startsWith('<') ? text : before(text, ...more)))

// Programs that draw no markup in pictures show plain letters in its place, and would also write across the drawing that
// they do.
Graph.prototype.addForeignObjectWarning = () => {}

// The policy of this frame lets nothing come from elsewhere, but other programs open the picture of a drawing too. What
// a stranger's drawing names there would tell them who looks at it.
wrap(Editor.prototype, 'convertImages', (before, picture, done, ...more) =>
  before(picture, (whole) => done(withoutElsewhere(whole)), ...more),
)

function withoutElsewhere(picture) {
  const isElsewhere = (address) => !/^\s*(#|data:)/i.test(address)
  // As the browser writes styles, an address always stands in quotes.
  const kept = (css) => css.replace(/url\("(?!#|data:)(\\.|[^"\\])*"\)/g, 'none')
  for (const part of [picture, ...picture.querySelectorAll('*')]) {
    for (const name of ['src', 'poster', 'background']) {
      if (part.hasAttribute(name) && isElsewhere(part.getAttribute(name))) part.removeAttribute(name)
    }
    for (const name of ['fill', 'stroke']) {
      if (/\\|url\((?!#)/i.test(part.getAttribute(name))) part.setAttribute(name, 'none')
    }
    if (part.localName === 'style') {
      const sheet = new CSSStyleSheet()
      sheet.replaceSync(part.textContent)
      part.textContent = [...sheet.cssRules].map(({ cssText }) => kept(cssText)).join('\n')
    } else if (part.style && kept(part.style.cssText) !== part.style.cssText) {
      part.style.cssText = kept(part.style.cssText)
    }
  }
  return picture
}

// A drawing is read by its first page, whichever one is open when it is saved.
wrap(EditorUi.prototype, 'getEmbeddedSvg', function (before, xml, graph, ...more) {
  const [first] = this.pages ?? []
  if (!first || first === this.currentPage || graph !== this.editor.graph) return before(xml, graph, ...more)
  const isDark = graph.defaultThemeName === 'darkTheme'
  const drawn = this.createTemporaryGraph(isDark ? graph.getDefaultStylesheet() : graph.getStylesheet())
  document.body.append(drawn.container)
  drawn.model.setRoot(this.updatePageRoot(first).root)
  const picture = before(xml, drawn, ...more)
  drawn.container.remove()
  return picture
})

// A stored drawing may come from anybody. The editor would run the code in its styles, load what it includes, and make
// and change whatever of the page's own things it names.
mxStylesheetCodec.allowEval = false
mxObjectCodec.prototype.processInclude = (_codec, node) => node.nodeName === 'include'
wrap(mxObjectCodec.prototype, 'getFieldTemplate', (before, owner, field, ...more) =>
  Object.hasOwn(owner, field) ? before(owner, field, ...more) : null,
)
const drawn = new Set([
  ...Object.keys(mxCodecRegistry.codecs),
  'Array',
  'mxGeometry',
  'mxPoint',
  'mxRectangle',
])
wrap(mxCodecRegistry, 'getCodec', (before, kind) =>
  typeof kind === 'function' && !drawn.has(kind.name) ? null : before(kind),
)

// The page around the frame has the buttons, and files go through it.
EditorUi.prototype.addEmbedButtons = () => {}
EditorUi.prototype.saveData = (_name, format, data, mime, isBase64) =>
  tell({ event: 'export', format, data: isBase64 ? `data:${mime};base64,${data}` : data })

// A frame may open no window. The page does, and hears of links from the editor itself.
Graph.prototype.openLink = () => null
document.addEventListener('click', (event) => {
  const link = event
    .composedPath()
    .find((each) => each instanceof HTMLAnchorElement && each.target === '_blank')
  if (!link || event.defaultPrevented) return
  event.preventDefault()
  ui.editor.graph.openLink(link.href)
})

// The page says which element a shape stands for; as an address that leads nowhere.
for (const { prototype } of [mxVertexHandler, mxEdgeHandler]) {
  wrap(prototype, 'updateLinkHint', (before, link, links) =>
    before(link?.startsWith('element:') ? null : link, links),
  )
}

wrap(EditorUi.prototype, 'doSetDarkMode', function (before, dark) {
  before(dark)
  document.documentElement.style.colorScheme = dark ? 'dark' : 'light'
  const { graph } = this.editor
  if (dark && Editor.config?.darkColor) graph.defaultPageBackgroundColor = Editor.config.darkColor
  graph.view.validateBackground()
})

wrap(Editor, 'configure', (before, config, untrusted) => {
  before({ ...config, css: config.customCss }, untrusted)
  const { hideMenuItems = [], sidebarTitles, sidebarTitleSize } = config
  Object.assign(Sidebar.prototype, { sidebarTitles, sidebarTitleSize })
  wrap(Sidebar.prototype, 'createVertexTemplateFromCells', (make, ...given) => {
    given[5] = true
    return make(...given)
  })
  // The last one leads to the web.
  const hidden = new Set([...hideMenuItems, 'publishLink'])
  wrap(Menus.prototype, 'addMenuItem', (add, menu, key, ...more) =>
    hidden.has(key) ? null : add(menu, key, ...more),
  )
  wrap(Menus.prototype, 'addSubmenu', (add, key, ...more) => {
    if (!hidden.has(key)) add(key, ...more)
  })
})

// What others took out stays where somebody has drawn on it here. `own` is what was changed here, if anything was.
const { DIFF_INSERT, DIFF_REMOVE, DIFF_UPDATE } = EditorUi
const saysMore = ({ previous: _, parent: __, ...said }) => Object.keys(said).length > 0
// A shape with a link has its words in another field.
const wordsOf = ({ value, xmlValue = value }) => xmlValue
wrap(EditorUi.prototype, 'patchPages', (before, pages, theirs, mark, own, ...more) => {
  const isGone = (page) => !own?.[DIFF_UPDATE]?.[page]?.cells
  return before(pages, { ...theirs, [DIFF_REMOVE]: theirs[DIFF_REMOVE]?.filter(isGone) }, mark, own, ...more)
})
wrap(EditorUi.prototype, 'patchPage', function (before, page, theirs, own, ...more) {
  const changes = own?.cells ?? {}
  const changed = Object.entries(changes[DIFF_UPDATE] ?? {}).filter(([, change]) => saysMore(change))
  const drawnOn = [...changed.map(([id]) => id), ...(changes[DIFF_INSERT] ?? []).map(({ id }) => id)]
  const model = page === this.currentPage ? this.editor.graph.model : new mxGraphModel(page.root)
  const isGone = (id) => !drawnOn.some((each) => model.isAncestor(model.getCell(id), model.getCell(each)))
  // The editor keeps the words and looks that were given here, and the page says so before they are saved.
  const isMet = Object.entries(theirs[DIFF_UPDATE] ?? {}).some(([id, their]) => {
    const mine = changes[DIFF_UPDATE]?.[id] ?? {}
    const isOther = (own, other) => own && other !== undefined && own !== other
    return (
      (changes[DIFF_REMOVE]?.includes(id) && saysMore(their)) ||
      isOther(wordsOf(mine), wordsOf(their)) ||
      isOther(mine.style, their.style)
    )
  })
  if (isMet) tell({ event: 'bkMet' })
  return before(page, { ...theirs, [DIFF_REMOVE]: theirs[DIFF_REMOVE]?.filter(isGone) }, own, ...more)
})

// Heard before the editor hears it.
window.addEventListener('message', (event) => {
  if (event.source !== window.parent) return
  const message = JSON.parse(event.data)
  // Words that are still being typed on a shape are part of the drawing.
  if (message.action === 'export') ui.editor.graph.stopEditing()
  if (message.action === 'load') ui.doSetDarkMode(message.dark === true)
  if (message.action === 'merge') {
    // The editor then merges by itself, from what both sides began with. In a file that is not said to be changed, it
    // would put their words in place of those written here.
    const base = mxUtils.parseXml(message.base).documentElement
    Object.assign(ui.getCurrentFile(), { shadowPages: ui.getPagesForNode(base), modified: true })
  }
  if (message.action === 'bkPoint') {
    event.stopImmediatePropagation()
    point(message)
  }
})

// The editor itself tells of typed words only once they are done, and the person may leave before.
document.addEventListener('input', () => {
  if (ui?.editor.graph.isEditing()) tell({ event: 'autosave' })
})

function point({ shape, element, name }) {
  const { graph } = ui.editor
  const cell = graph.model.getCell(shape)
  if (!cell) return
  graph.stopEditing()
  graph.model.beginUpdate()
  try {
    graph.setAttributeForCell(cell, 'link', element && `element:${element}`)
    graph.setAttributeForCell(cell, 'bkElement', element)
    if (name) graph.cellLabelChanged(cell, graph.isHtmlLabel(cell) ? mxUtils.htmlEntities(name) : name)
  } finally {
    graph.model.endUpdate()
  }
  tellSelection()
}

function tellSelection() {
  const { graph } = ui.editor
  const cell = graph.getSelectionCount() === 1 ? graph.getSelectionCell() : undefined
  tell({ event: 'bkSelection', shape: cell?.id, element: elementOf(cell) })
}

function elementOf(cell) {
  const value = cell?.value
  if (!value || typeof value !== 'object') return undefined
  const link = value.getAttribute('link') ?? ''
  return link.startsWith('element:')
    ? link.slice('element:'.length)
    : value.getAttribute('bkElement') || undefined
}

App.main((made) => {
  ui = made
  window.ui = made
  // Else each window would number its shapes alike, and two of them would become one when drawings meet.
  ui.editor.graph.model.prefix = `${Editor.guid()}-`
  ui.editor.graph.getSelectionModel().addListener(mxEvent.CHANGE, tellSelection)
  ui.actions.get('print').funct = () => tell({ event: 'bkPrint' })
  const groups = Editor.config?.libraries?.[0].entries[0].libs ?? []
  for (const [at, { expand }] of groups.entries())
    if (expand) ui.sidebar.palettes[`elements.${at}`][0].click()
})

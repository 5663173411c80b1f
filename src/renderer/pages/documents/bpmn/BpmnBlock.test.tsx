import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { BpmnBlock } from './BpmnBlock.tsx'
import type { BpmnEdge, BpmnShape } from './bpmnDrawing.ts'
import { readBpmn } from './readBpmn.ts'
import { wrapLabel } from './wrapLabel.ts'

/** A process of which only what is tested is written out; each shape has its element's id. */
function file(elements: string, shapes: string, edges = ''): string {
  return `<?xml version="1.0"?><!-- saved --><bpmn:definitions xmlns:bpmn="x"><bpmn:process>${elements}</bpmn:process>
<bpmndi:BPMNDiagram><bpmndi:BPMNPlane>${shapes}${edges}</bpmndi:BPMNPlane></bpmndi:BPMNDiagram></bpmn:definitions>`
}
const shape = (of: string, more = '', inside = '') =>
  `<bpmndi:BPMNShape id="s" bpmnElement="${of}" ${more}><dc:Bounds x="10" y="20" width="100" height="80"/>${inside}</bpmndi:BPMNShape>`
const edge = (of: string) =>
  `<BPMNEdge bpmnElement="${of}"><di:waypoint x="0" y="0"/><di:waypoint x="30" y="40"/></BPMNEdge>`

const read = (xml: string) => {
  const reading = readBpmn(xml)
  if (!reading.ok) throw new Error(reading.refusal)
  return reading.drawing
}

test.each<{ element: string; more?: string; drawn: Partial<BpmnShape> }>([
  {
    element: '<bpmn:userTask id="a" name=" Fit &amp; seal "/>',
    drawn: { kind: 'task', taskType: 'userTask', name: 'Fit & seal' },
  },
  {
    element: '<startEvent id="a"><timerEventDefinition/></startEvent>',
    drawn: { kind: 'event', eventTrigger: 'timer' },
  },
  { element: '<x:endEvent id="a"><x:odd/></x:endEvent>', drawn: { eventPosition: 'end', throwing: true } },
  { element: '<exclusiveGateway id="a"/>', drawn: { kind: 'gateway', gatewayType: 'exclusive' } },
  {
    element: '<participant id="a"/>',
    more: 'isHorizontal="false"',
    drawn: { kind: 'participant', vertical: true },
  },
  { element: '<subProcess id="a"/>', drawn: { kind: 'subProcess', expanded: false } },
  {
    element: '<textAnnotation id="a"><text>One <b/> <![CDATA[&amp;]]></text></textAnnotation>',
    drawn: { name: 'One &amp;' },
  },
  {
    element:
      '<group id="a" categoryValueRef="c"/><category><categoryValue id="c" value="Night shift"/></category>',
    drawn: { kind: 'group', name: 'Night shift' },
  },
  { element: '<constructor id="a" name="Odd"/>', drawn: { kind: 'unknown', name: 'Odd' } },
  { element: '', drawn: { kind: 'unknown' } },
])('the element $element is drawn as $drawn', ({ element, more, drawn }) => {
  expect(read(file(element, shape('a', more))).shapes).toEqual([expect.objectContaining(drawn)])
})

test.each<{ element: string; drawn: Partial<BpmnEdge> }>([
  {
    element: '<sequenceFlow id="f"/><task default="f" id="t"/>',
    drawn: { kind: 'sequence', isDefault: true },
  },
  { element: '<sequenceFlow id="f"><conditionExpression/></sequenceFlow>', drawn: { conditional: true } },
  { element: '<messageFlow id="f" name="Bill"/>', drawn: { kind: 'message', name: 'Bill' } },
  { element: '<association id="f" associationDirection="None"/>', drawn: { directed: false } },
  { element: '<dataInputAssociation id="f"/>', drawn: { kind: 'dataAssociation', directed: true } },
])('the flow $element is drawn as $drawn', ({ element, drawn }) => {
  expect(read(file(element, shape('a'), edge('f'))).edges).toEqual([expect.objectContaining(drawn)])
})

test('what holds others lies under them, and the picture shows all of it', () => {
  const sub = (id: string, size: number) =>
    `<BPMNShape bpmnElement="${id}"><Bounds x="0" y="0" width="${size}" height="${size}"/></BPMNShape>`
  const elements = '<task id="t"/><subProcess id="in"/><subProcess id="out"/><lane id="l"/>'
  const { shapes, bounds } = read(
    file(elements, sub('t', 5) + sub('in', 50) + sub('out', 90) + sub('l', 10), edge('f')),
  )
  expect(shapes.map(({ id }) => id)).toEqual(['l', 'out', 'in', 't'])
  expect(bounds).toEqual({ x: 0, y: 0, width: 90, height: 90 })
})

test('what is inside a closed sub-process stands below the process, not over it', () => {
  const inside = `<BPMNDiagram>${shape('in', '', '<BPMNLabel><Bounds x="10" y="90" width="9" height="9"/></BPMNLabel>')}${edge('f')}</BPMNDiagram>`
  const elements = '<subProcess id="sub"><task id="in"/></subProcess>'
  const { shapes, edges, bounds } = read(
    file(elements, shape('sub')).replace('</bpmn:definitions>', `${inside}$&`),
  )
  expect(shapes.map(({ bounds: { x, y }, label }) => [x, y, label?.y])).toEqual([
    [10, 20, undefined],
    [10, 160, 230],
  ])
  expect(edges[0]?.waypoints).toEqual([
    { x: 0, y: 140 },
    { x: 30, y: 180 },
  ])
  expect(bounds).toEqual({ x: 0, y: 20, width: 110, height: 220 })
})

test('a name with a prefix finds its element, and a label without a size has no place', () => {
  const unsized = '<BPMNLabel><dc:Bounds x="0" y="0" width="0" height="0"/></BPMNLabel>'
  const { shapes, bounds } = read(file('<task id="a" name="Pack"/>', shape('tns:a', '', unsized)))
  expect(shapes).toEqual([expect.objectContaining({ kind: 'task', name: 'Pack' })])
  expect([shapes[0]?.label, bounds]).toEqual([undefined, shapes[0]?.bounds])
})

test.each(['startEvent', 'exclusiveGateway', 'dataStoreReference'])(
  'the picture holds the whole name of a %s, which stands outside of it',
  (element) => {
    const { bounds } = read(file(`<${element} id="a" name="Störungsmeldungsbearbeitung"/>`, shape('a')))
    expect(bounds.width).toBeGreaterThan(150)
    expect(bounds.x + bounds.width / 2).toBeCloseTo(60)
    expect(bounds.height).toBeGreaterThan(80)
  },
)

test.each([
  ['bpmn.malformed', ''],
  ['bpmn.malformed', 'words'],
  ['bpmn.malformed', '<a><b></a>'],
  ['bpmn.malformed', '<a/><b/>'],
  ['bpmn.malformed', '<a b="</a>'],
  ['bpmn.malformed', '<a><!-- </a>'],
  ['bpmn.notBpmn', '<process id="a"/>'],
  ['bpmn.noDiagram', file('<task id="a"/>', '<BPMNShape bpmnElement="a"/>', edge('f'))],
  ['bpmn.noDiagram', `<definitions>${'<a>'.repeat(50_000)}${'</a>'.repeat(50_000)}</definitions>`],
])('a text is refused with %s', (refusal, xml) => {
  expect(readBpmn(xml)).toEqual({ ok: false, refusal })
})

test.each([
  ['Check the seal of each meter', 64, ['Check the', 'seal of', 'each meter']],
  ['Störungsmeldungsbearbeitung now', 64, ['Störungsmeldungsbearbeitung', 'now']],
  ['One\r\n\r\ntwo', 64, ['One', 'two']],
])('the label “%s” is wrapped', (text, width, lines) => {
  expect(wrapLabel(text, width)).toEqual(lines)
})

test('each drawing has its own arrowheads, and names what it is', () => {
  const xml = file('<messageFlow id="f"/>', shape('a'), edge('f'))
  const { container } = render([1, 2].map((key) => <BpmnBlock key={key} body={xml} />))
  expect(screen.getAllByRole('img', { name: 'BPMN process' })).toHaveLength(2)
  const ids = [...container.querySelectorAll('marker')].map(({ id }) => id)
  expect(new Set(ids).size).toBe(4)
  const heads = [...container.querySelectorAll('polyline')].map((line) => line.getAttribute('marker-end'))
  expect(heads).toEqual([`url(#${ids[1]})`, `url(#${ids[3]})`])
})

test('a process that cannot be drawn says why, and shows its text', () => {
  const { container } = render(<BpmnBlock body="<process/>" />)
  expect(screen.getByText(/no BPMN/)).toBeTruthy()
  expect(container.querySelector('pre')?.textContent).toBe('<process/>')
})

import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'

import { answerLeave } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { AttachmentsProvider } from '#renderer/records/documents/AttachmentsProvider.ts'
import { PicturesProvider } from '#renderer/records/pictures/PicturesProvider.tsx'

import { MarkdownView } from './MarkdownView.tsx'

beforeEach(() => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      disconnect() {}
    },
  )
})

const drawn = (markdown: string) => render(<MarkdownView markdown={markdown} />).container

test.each([
  '<script>alert(1)</script>',
  '<img src=x onerror=alert(1)>',
  '<svg onload=alert(1)><a xlink:href="javascript:alert(1)">a</a></svg>',
  '<iframe src="https://example.org"></iframe>',
  '<style>@import url(https://example.org)</style>',
  '<details open ontoggle=alert(1)>',
  '[a](javascript:alert(1))',
  '[a](JaVaScRiPt:alert(1))',
  '[a](&#106;avascript:alert(1))',
  '[a](java\tscript:alert(1))',
  '[a](<java&Tab;script:alert(1)>)',
  '[a](\u0001javascript:alert(1))',
  '[a](vbscript:alert(1))',
  '[a](data:text/html;base64,PHNjcmlwdD4=)',
  '[a](file:///etc/passwd)',
  '[a]: javascript:alert(1)\n\n[a]',
  '<javascript:alert(1)>',
  '![a](https://example.org/a.png)',
  '![a](//example.org/a.png)',
  '![a](data:image/svg+xml,<svg/>)',
  '![a](javascript:alert(1))',
  '![a][b]\n\n[b]: https://example.org/a.png "title"',
  '[a](" onclick="alert(1)) ![a"onerror="alert(1)](x)',
  '```constructor\na\n```',
  '```__proto__\na\n```',
])('nothing of %j runs or is fetched', (markdown) => {
  const text = drawn(markdown)
  const elements = [...text.querySelectorAll('*')]
  expect(text.querySelector('script, style, iframe, object, embed, svg, img, link, form')).toBeNull()
  expect(
    elements.flatMap((element) => element.getAttributeNames()).filter((name) => /^on|^src/.test(name)),
  ).toEqual([])
  for (const link of text.querySelectorAll('[href]')) {
    expect(link.getAttribute('href')).not.toMatch(/^[^/?#]*script|^\s*(?:data|file):/i)
    expect(link.getAttribute('rel')).toBe('noopener noreferrer')
  }
})

test.each([
  { what: 'lists in lists', markdown: '- '.repeat(20_000) },
  { what: 'quotes in quotes', markdown: `${'>'.repeat(20_000)} a` },
  { what: 'emphasis in emphasis', markdown: '**a '.repeat(20_000) + 'b**'.repeat(20_000) },
  { what: 'pictures in pictures', markdown: '!['.repeat(20_000) + '](a)'.repeat(20_000) },
  { what: 'a bracket before many words', markdown: `[${'a '.repeat(50_000)}` },
  {
    what: 'many short rows below a wide head',
    markdown: `|${'a|'.repeat(3000)}\n|${'-|'.repeat(3000)}\n${'|\n'.repeat(3000)}`,
  },
  { what: 'quotes that end', markdown: '> a\n\n'.repeat(20_000) },
  { what: 'headings that are underlined', markdown: 'a\n=\n'.repeat(20_000) },
  { what: 'comments that never end', markdown: 'a <!--\n'.repeat(15_000) },
  { what: 'addresses without end', markdown: `${'a@b.c '.repeat(10)}\n`.repeat(20_000) },
  { what: 'a long table', markdown: `|a|\n|-|\n${'|b|\n'.repeat(100_000)}` },
])('$what do not hold up the page', ({ markdown }) => {
  expect(drawn(`First\n\n${markdown}`).textContent).toMatch(/^First/)
})

test('a bare address is a link, and code may hold ticks', () => {
  const text = drawn('See www.example.org or ``a`b``')
  expect(text.querySelector('a')?.getAttribute('href')).toBe('http://www.example.org')
  expect(text.querySelector('code')?.textContent).toBe('a`b')
})

test('a text that is too deep is drawn up to there, and the rest stands as written', () => {
  const text = drawn(`*One*\n\n${'>'.repeat(60)} **two**\n`)
  expect([text.querySelector('em')?.textContent, text.querySelector('pre')?.textContent]).toEqual([
    'One',
    `${'>'.repeat(60)} **two**\n`,
  ])
})

function Writing() {
  useDraft(true)
  return null
}

test('a link to an element opens it, by the id that it encodes', async () => {
  const open = vi.fn<(id: string) => void>()
  render(<MarkdownView markdown="[Billing](element:a%2Fb) and [more](element:%E0)" onElementLink={open} />)
  await userEvent.click(screen.getByRole('link', { name: 'Billing' }))
  await userEvent.click(screen.getByRole('link', { name: 'more' }))
  expect(open.mock.calls).toEqual([['a/b'], ['%E0']])

  render(<Writing />)
  await userEvent.click(screen.getByRole('link', { name: 'Billing' }))
  answerLeave(false)
  expect(open).toHaveBeenCalledTimes(2)
})

test.each([
  ['attachment:a%20b', '/files/a b'],
  ['https://example.org', 'https://example.org'],
  ['view:a', undefined],
  ['image:a.png', undefined],
])('a link to %s leads to %s', (address, leadsTo) => {
  render(
    <AttachmentsProvider value={{ add: async () => undefined, href: (id) => `/files/${id}` }}>
      <MarkdownView markdown={`[it](${address})`} />
    </AttachmentsProvider>,
  )
  expect(screen.queryByRole('link')?.getAttribute('href') ?? undefined).toBe(leadsTo)
})

test('an attached file is only named where no source keeps it', () => {
  drawn('[report.pdf](attachment:a)')
  expect([screen.getByText('report.pdf').tagName, screen.queryByRole('link')]).toEqual(['SPAN', null])
})

test('pictures of the library are drawn, others are named', () => {
  const entry = {
    name: 'map.png',
    mediaType: 'image/png',
    contentAddress: 'sha256:1',
    size: 1,
    width: 4,
    height: 3,
  }
  const { container } = render(
    <PicturesProvider
      source={{ bytesAt: async () => undefined }}
      scope=""
      path=""
      library={[entry]}
      onFailure={() => {}}
    >
      <MarkdownView
        markdown={'![Map](image:MAP.png)\n\n![Gone](image:gone.png)\n\n![Far](https://example.org/a.png)'}
      />
    </PicturesProvider>,
  )
  expect(screen.getByRole('button', { name: 'Map' }).closest('.md-wide')).toBeTruthy()
  expect(container.textContent.split('\n')).toEqual(['Map', 'Gone', 'Far'])
})

test('tasks tell how they stand and cannot be ticked', async () => {
  drawn('- [x] One\n- [ ] Two')
  const boxes = screen.getAllByRole<HTMLInputElement>('checkbox')
  await userEvent.click(boxes[1]!)
  expect(boxes.map(({ checked }) => checked)).toEqual([true, false])
})

test.each([
  ['business-case', 'cannot be counted'],
  ['bpmn and more', 'cannot be drawn'],
  ['ref', 'decision: a'],
  ['BPMN', /^a$/],
])('a block called %s is drawn by its name', (language, shows) => {
  const text = drawn(`\`\`\`${language}\n${language === 'ref' ? 'decision: a' : 'a'}\n\`\`\``)
  expect(text.textContent.trim()).toMatch(shows)
})

test('a link within the text leads to its heading or note', async () => {
  const shown = vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(function (this: Element) {
    places.push(this.textContent)
  })
  const places: string[] = []
  drawn('[below](#known-trouble)[^1]\n\n## Known trouble\n\n[^1]: A note')
  for (const link of screen.getAllByRole('link').slice(0, 2)) await userEvent.click(link)
  expect(shown).toHaveBeenCalledTimes(2)
  expect(places).toEqual(['Known trouble', expect.stringContaining('A note')])
})

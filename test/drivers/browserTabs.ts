import type { Browser, BrowserContext, Page } from 'playwright-core'
import { rolldown } from 'rolldown'

import type { Repositories } from '#renderer/model/repositories/repositories.ts'

import { patient } from './browser.ts'
import type { tab as tabInPage } from './tabScript.ts'

declare const tab: typeof tabInPage

/** One tab: the page, and its repositories as if they were here. */
export interface BrowserTab {
  readonly page: Page
  readonly repositories: Repositories
}

/** Tabs of one person's browser, which share what it stores. They hold no screen, only the source. */
export interface BrowserTabs {
  readonly context: BrowserContext
  newTab(): Promise<BrowserTab>
}

const ADDRESS = 'https://tabs.example/'

export async function tabScript(): Promise<string> {
  const bundle = await rolldown({
    input: 'test/drivers/tabScript.ts',
    platform: 'browser',
    logLevel: 'silent',
    moduleTypes: { '.css': 'empty' },
    transform: { define: { 'process.env.NODE_ENV': '"production"' } },
  })
  const { output } = await bundle.generate({ format: 'iife', name: 'tabModule' })
  await bundle.close()
  return `${output[0].code}; globalThis.tab = tabModule.tab; undefined`
}

export async function browserTabs(browser: Browser, script: string): Promise<BrowserTabs> {
  const context = await patient(await browser.newContext())
  await context.route(`${ADDRESS}**`, (route) =>
    route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }),
  )
  return {
    context,
    async newTab() {
      const page = await context.newPage()
      await page.goto(ADDRESS)
      await page.evaluate(script)
      return { page, repositories: repositoriesIn(page) }
    },
  }
}

const OPERATIONS = {
  scopes: ['tree', 'state', 'apply', 'create', 'move', 'remove'],
  index: ['read', 'since'],
  history: ['record', 'entries', 'stateAt', 'unreadAt', 'label'],
  images: ['put', 'list', 'find', 'bytes', 'bytesAt'],
  settings: ['read', 'write'],
  people: ['list', 'add', 'leave', 'since'],
} as const satisfies { readonly [Name in keyof Repositories]: readonly (keyof Repositories[Name])[] }

function repositoriesIn(page: Page): Repositories {
  const repositories = Object.entries(OPERATIONS).map(([name, operations]) => {
    const asked = operations.map((operation: string) => [
      operation,
      (...given: unknown[]) =>
        page.evaluate(
          ([of, named, args]) => {
            const repository = tab.parts.repositories[of as keyof Repositories]
            return (Reflect.get(repository, named) as (...all: unknown[]) => unknown)(...args)
          },
          // How a write is tried again holds functions, which cannot go to the page.
          [name, operation, operation === 'apply' ? given.slice(0, 1) : given] as const,
        ),
    ])
    return [name, { id: name, ...Object.fromEntries(asked) }]
  })
  return Object.fromEntries(repositories) as Repositories
}

import type { Page } from 'playwright-core'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'

type Laid = Partial<ScopeSnapshot['model']> & Pick<ScopeSnapshot['model'], 'name'>

/** An organisation by its addresses, as earlier versions left it in a browser. */
export const laidScopes = (models: { readonly [path: string]: Laid }) =>
  Object.entries(models).map(([path, model]) => ({
    path,
    model: { elements: [], relations: [], diagrams: [], ...model },
    activeDiagramId: model.diagrams?.[0]?.id ?? '',
    logoLibrary: [],
  }))

/** The app takes the work over when it next starts; the page must be of its origin, and not the app itself. */
export async function layWork(
  page: Page,
  work: ReturnType<typeof laidScopes>,
  preferences: object = {},
): Promise<void> {
  await page.evaluate(
    ([scopes, chosen]) => {
      for (const scope of scopes) localStorage.setItem(`tolmar.scope.${scope.path}`, JSON.stringify(scope))
      localStorage.setItem('tolmar.preferences', JSON.stringify(chosen))
    },
    [work, preferences] as const,
  )
}

/** Puts a person into the register of a page that has started; the app reads it when it next does. */
export async function layPerson(page: Page, person: Pick<RegisterEntry, 'id' | 'name'>): Promise<void> {
  const laid: RegisterEntry = { pseudonym: 'Person 1', kind: 'internal', state: 'active', ...person }
  await page.evaluate(
    (entry) =>
      new Promise<void>((resolve, reject) => {
        const opening = indexedDB.open('tolmar.repositories')
        opening.onerror = () => reject(opening.error)
        opening.onsuccess = () => {
          const writing = opening.result.transaction('people', 'readwrite')
          writing.objectStore('people').put(entry, entry.id)
          writing.oncomplete = () => {
            opening.result.close()
            resolve()
          }
        }
      }),
    laid,
  )
}

import type { Repositories } from './repositories.ts'

/**
 * Repositories that stand for a set which is chosen or made when it is first needed. What is no operation,
 * such as an id, is read from `shape`, which has the operations that the chosen set will have.
 */
export function answeredBy(shape: Repositories, choose: () => Promise<Repositories>): Repositories {
  const standIn = <Name extends keyof Repositories>(name: Name): Repositories[Name] =>
    new Proxy(shape[name], {
      get(target, property) {
        const own: unknown = Reflect.get(target, property)
        if (typeof own !== 'function') return own
        return async (...asked: unknown[]): Promise<unknown> => {
          const chosen = (await choose())[name]
          return Reflect.apply(Reflect.get(chosen, property) as Operation, chosen, asked)
        }
      },
    })

  return {
    scopes: standIn('scopes'),
    index: standIn('index'),
    history: standIn('history'),
    images: standIn('images'),
    settings: standIn('settings'),
    people: standIn('people'),
  }
}

type Operation = (...asked: unknown[]) => unknown

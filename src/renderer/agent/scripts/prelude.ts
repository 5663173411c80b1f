/**
 * Runs in the engine before a script does, and builds `bk`, all that the script sees beside the language. A script may
 * replace any built-in function, so what is needed later is kept at the start.
 */
export const PRELUDE = `(call, allAnswered, done, failed, methods, scope) => {
  'use strict'
  const { parse, stringify } = JSON
  const { freeze } = Object
  const { Proxy, TypeError } = globalThis
  const names = parse(methods).map((name) => name.split('.'))
  const AsyncFunction = (async () => {}).constructor

  const read = (text) => {
    try {
      return parse(text)
    } catch {
      return undefined
    }
  }
  const refusal = (text) => {
    const said = read(text)
    const error = new Error(said ? said.message : text)
    error.name = 'Refusal'
    if (said) error.refusal = said.refusal
    return error
  }
  const methodOf = (name, within) => async (args) => {
    let answer
    try {
      answer = await call(name, args === undefined ? '{}' : stringify(args), within)
    } catch (text) {
      throw refusal(text)
    }
    const value = read(answer)
    return value === undefined ? answer : value
  }
  // The engine says of a method that is not there neither its name nor its line.
  const named = (own, path) =>
    new Proxy(freeze(own), {
      get(held, name) {
        if (name in held || typeof name === 'symbol' || name === 'then' || name === 'toJSON') return held[name]
        throw new TypeError(path + '.' + name + ' is not there: api.describe lists what is')
      },
    })
  const bound = (within) => {
    const bk = { in: (path) => bound('' + path) }
    for (let at = 0; at < names.length; at += 1) {
      const [area, method] = names[at]
      if (method === undefined) bk[area] = methodOf(area, within)
      else (bk[area] = bk[area] || {})[method] = methodOf(area + '.' + method, within)
    }
    for (const area in bk) if (typeof bk[area] === 'object') bk[area] = named(bk[area], 'bk.' + area)
    return named(bk, 'bk')
  }

  const bk = bound(scope)
  return async (script) => {
    try {
      const value = await new AsyncFunction('bk', script)(bk)
      await allAnswered()
      const text = stringify(value)
      done(text === undefined ? 'null' : text)
    } catch (error) {
      failed(error)
    }
  }
}`

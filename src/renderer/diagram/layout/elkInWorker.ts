import Elk, { type ELK, type ELKConstructorArguments } from 'elkjs/lib/elk-api.js'
import engine from 'elkjs/lib/elk-worker.min.js'

/**
 * The layout engine where the page offers no worker. Every question has an engine of its own, ended with its answer,
 * so that nothing of it stays in memory.
 */
export class ElkInWorker implements ELK {
  readonly #options: ELKConstructorArguments

  constructor(options: ELKConstructorArguments = {}) {
    this.#options = { workerFactory: inThisThread, ...options }
  }

  layout: ELK['layout'] = (graph, args) => this.#ask((elk) => elk.layout(graph, args))
  knownLayoutAlgorithms: ELK['knownLayoutAlgorithms'] = () => this.#ask((elk) => elk.knownLayoutAlgorithms())
  knownLayoutOptions: ELK['knownLayoutOptions'] = () => this.#ask((elk) => elk.knownLayoutOptions())
  knownLayoutCategories: ELK['knownLayoutCategories'] = () => this.#ask((elk) => elk.knownLayoutCategories())

  terminateWorker(): void {}

  async #ask<Answer>(question: (elk: ELK) => Promise<Answer>): Promise<Answer> {
    const elk = new Elk(this.#options)
    try {
      return await question(elk)
    } finally {
      elk.terminateWorker()
    }
  }
}

function inThisThread(): Worker {
  return Object.assign(new engine.Worker(), { terminate() {} })
}

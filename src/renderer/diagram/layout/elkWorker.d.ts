declare module 'elkjs/lib/elk-worker.min.js' {
  /** The engine behind the messages of a worker, without a thread of its own. */
  const engine: { readonly Worker: new () => Omit<Worker, 'terminate'> }
  export default engine
}

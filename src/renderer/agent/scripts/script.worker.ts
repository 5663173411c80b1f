import { quickjsSandbox } from './quickjsSandbox.ts'
import type { CallAnswered, RunRequest } from './scriptRun.ts'
import type { ScriptSent, WorkerSays } from './workerSandbox.ts'

const say = (words: WorkerSays, answerTo: Transferable[] = []) => postMessage(words, { transfer: answerTo })

const call: RunRequest['call'] = (...asked) =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data }: MessageEvent<CallAnswered>) => {
      port1.close()
      resolve(data)
    }
    say({ asked }, [port2])
  })

addEventListener('message', ({ data: { request, pulseMs } }: MessageEvent<ScriptSent>) => {
  say({})
  const pulse = setInterval(() => say({}), pulseMs)
  quickjsSandbox
    .run({ ...request, call })
    .finally(() => clearInterval(pulse))
    // What is reported reaches the page, unlike the failure of a promise.
    .then((ended) => say({ ended }), reportError)
})

import { answerTo, type RouteRequest } from './routeRequests.ts'

addEventListener('message', ({ data: request }: MessageEvent<RouteRequest>) => {
  void answerTo(request).then((answer) => postMessage(answer))
})

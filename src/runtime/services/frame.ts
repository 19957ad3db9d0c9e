import { getCurrentScope, onScopeDispose } from 'vue'

const isFramed = () => window.parent !== window

export function postToParent(message: unknown) {
  if (isFramed()) window.parent.postMessage(message, '*')
}

export function onParentMessage(handler: (message: unknown) => void): () => void {
  const receive = (event: MessageEvent) => {
    if (isFramed() && event.source === window.parent) handler(event.data)
  }
  const stop = () => removeEventListener('message', receive)
  addEventListener('message', receive)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

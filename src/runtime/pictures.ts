/**
 * A picture may fail to come only because the network is gone for a moment. Asks for it a few times more, also as soon
 * as the network is back, and runs the step once it can be had. Answers the function that gives up.
 */
export function pictureLater(src: string, step: () => void, pause = 3000): () => void {
  let giveUp = () => {}
  const timer = setTimeout(() => navigator.onLine && ask(), pause)
  addEventListener('online', ask)
  function stop() {
    clearTimeout(timer)
    removeEventListener('online', ask)
  }
  function ask() {
    stop()
    const picture = new Image()
    picture.onload = step
    picture.onerror = () => {
      if (pause < 60_000) giveUp = pictureLater(src, step, pause * 5)
    }
    giveUp = () => {
      picture.onload = null
      picture.onerror = null
    }
    picture.src = src
  }
  return () => {
    stop()
    giveUp()
  }
}

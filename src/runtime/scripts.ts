const lastNewStart = 'lastNewStart'
let hasFailed = false

/**
 * Fetches code. Older browsers never ask again for a script that once failed to come. So at a further failure, with the
 * network back, the app starts anew; its pages come back as after any reload.
 */
export async function fetchScript<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load()
  } catch (error) {
    if (hasFailed && (await mayStartAnew())) {
      location.reload()
      await new Promise(() => {})
    }
    hasFailed = true
    throw error
  }
}

async function mayStartAnew() {
  // A script may be missing for good.
  if (Date.now() - Number(sessionStorage.getItem(lastNewStart)) < 60_000) return false

  const isOnline = await fetch(location.href, { cache: 'no-store', headers: { Accept: 'text/html' } }).then(
    () => true,
    () => false,
  )
  if (isOnline) sessionStorage.setItem(lastNewStart, `${Date.now()}`)
  return isOnline
}

/** Asks again for code that failed to come, until it is there. The app never starts anew for it under the member's fingers. */
export async function fetchScriptLater<T>(load: () => Promise<T>, pause = 2000): Promise<T> {
  await new Promise(resolve => {
    setTimeout(resolve, pause)
    addEventListener('online', resolve, { once: true })
  })
  return load().catch(() => fetchScriptLater(load, pause * 2))
}

/** How long a page waits for what it could do without, in ms. */
const patience = 3000

/** What has kept a page waiting for too long, until it comes. */
const late = new Set<string>()

/** Waits for the work, but not for long, and no second time while it hangs. What it brings later still counts. */
export async function briefly(name: string, work: Promise<unknown>) {
  const done = work.then(() => {
    late.delete(name)
    return true
  })
  if (late.has(name)) return
  const isDone = await Promise.race([done, new Promise(resolve => setTimeout(resolve, patience))])
  if (!isDone) late.add(name)
}

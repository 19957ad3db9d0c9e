/** How long a page waits for what it could do without, in ms. */
const patience = 3000

/** Waits for the work, but not for long. What it brings later still counts. */
export const briefly = (work: Promise<unknown>) =>
  Promise.race([work, new Promise(resolve => setTimeout(resolve, patience))])

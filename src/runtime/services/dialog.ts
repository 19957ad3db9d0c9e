import { enterSystemDialog } from '../overlays'

/** For steps that always settle: the app counts as open while the system asks the member something. */
export async function inSystemDialog<T>(step: () => Promise<T>): Promise<T> {
  const leave = enterSystemDialog()
  try {
    return await step()
  } finally {
    leave()
  }
}

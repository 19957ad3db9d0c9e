import { inSystemDialog } from './dialog'
import type { Position } from './types'

const limit = 10_000

export const getLocation = () =>
  inSystemDialog(
    () =>
      new Promise<Position>((resolve, reject) => {
        // The browser's own limit doesn't run while its permission question is open.
        setTimeout(() => reject(new Error(`no position within ${limit} ms`)), limit)
        navigator.geolocation.getCurrentPosition(
          ({ coords: { latitude, longitude, accuracy } }) => resolve({ latitude, longitude, accuracy }),
          ({ message }) => reject(new Error(message)),
          { timeout: limit, maximumAge: 60_000 },
        )
      }),
  )

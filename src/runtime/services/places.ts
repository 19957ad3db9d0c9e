import { openLayer } from './layer'
import PlacePicker from './PlacePicker.vue'
import PlaceView from './PlaceView.vue'
import type { PickedPlace, PlaceOptions, ShownPlace } from './types'

export const chooseLocation = (options: PlaceOptions = {}) =>
  new Promise<PickedPlace>(resolve => {
    const close = openLayer(PlacePicker, {
      ...options,
      onPick(place: PickedPlace) {
        close()
        resolve(place)
      },
    })
  })

export function openLocation(place: ShownPlace) {
  if (!Number.isFinite(place.latitude) || !Number.isFinite(place.longitude))
    throw new Error('a place without a position')
  openLayer(PlaceView, place)
}

import { computed, onScopeDispose, ref } from 'vue'
import { pictureLater } from '@/runtime/pictures'
import { pictureAddress, staticAddress } from './address'

/** Stands in for a missing picture: "face" for a member's, else a seat. */
export const standIn = (kind?: 'face' | '') =>
  staticAddress(`@@images/image-default-${kind === 'face' ? 'face' : 'seat'}.png`)

/**
 * A picture's way from loading to shown or missing; `picture.css` has its looks.
 * Its `img` names `loading` before `src`, which would otherwise load at once.
 */
export function usePicture(src: () => string | null | undefined) {
  const isLoading = ref(true)
  const failed = ref('')
  /** Empty when there is no picture to show. */
  const address = computed(() => {
    const wanted = pictureAddress(src() ?? '')
    return wanted === failed.value ? '' : wanted
  })

  let reveal: ReturnType<typeof setTimeout> | undefined
  let giveUp = () => {}
  onScopeDispose(() => {
    clearTimeout(reveal)
    giveUp()
  })

  function loaded() {
    reveal = setTimeout(() => {
      isLoading.value = false
    }, 100)
  }

  function fail() {
    isLoading.value = false
    if (!address.value) return

    failed.value = address.value
    giveUp()
    giveUp = pictureLater(failed.value, () => {
      failed.value = ''
    })
  }

  return { address, isLoading, loaded, fail }
}

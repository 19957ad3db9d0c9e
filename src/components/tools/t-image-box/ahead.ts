import { briefly } from '@/libs/patience'

const watched = new WeakMap<Element, IntersectionObserver>()

/**
 * Has a lazy picture begin a screen before it comes into view, once those in view are there. By themselves browsers look
 * ahead only where the window scrolls, and here the page does.
 */
export function beginAhead(picture: HTMLImageElement) {
  const page = picture.closest('.page')
  if (!page || picture.loading !== 'lazy') return

  const observer = watched.get(page) ?? watchPictures(page)
  watched.set(page, observer)
  // Rows and cards may be laid out only in view. Until then what is in them has no place, but they have one.
  observer.observe(picture.closest('[data-stretch] > *') ?? picture.closest('[role="link"]') ?? picture)
}

function watchPictures(page: Element) {
  let shown: Promise<unknown> = Promise.resolve()
  const observer = new IntersectionObserver(
    entries => {
      const near = entries.filter(({ isIntersecting }) => isIntersecting)
      for (const { target } of near) observer.unobserve(target)
      const inView = near.filter(({ boundingClientRect: { top, bottom } }) => bottom > 0 && top < innerHeight)
      const drawn = inView.flatMap(begin).map(picture => picture.decode())
      shown = briefly('pictures', Promise.allSettled([shown, ...drawn]))
      shown.then(() => near.map(begin))
    },
    { root: page, rootMargin: '100% 0px' },
  )
  return observer
}

/** Pictures beside the screen, in a row that scrolls sideways, wait until they are scrolled to. */
function isBeside(picture: HTMLImageElement) {
  const { left, right } = picture.getBoundingClientRect()
  return left >= innerWidth || right <= 0
}

function begin({ target }: IntersectionObserverEntry) {
  const found = target instanceof HTMLImageElement ? [target] : [...target.querySelectorAll('img')]
  const pictures = found.filter(picture => !isBeside(picture))
  for (const picture of pictures) picture.loading = 'eager'
  return pictures
}

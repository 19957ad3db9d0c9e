import { drawBanner } from './pictures/banner'
import { drawCard } from './pictures/card'
import { readClip } from './pictures/clip'
import { drawCode } from './pictures/code'
import { readFilm } from './pictures/film'
import { drawMapTile } from './pictures/mapTile'
import { playMelody } from './pictures/melody'
import { drawPass } from './pictures/pass'
import { drawPhoto } from './pictures/photo'
import { drawScene } from './pictures/scene'
import { drawStaticImage } from './pictures/staticImage'
import { drawTabIcon } from './pictures/tabIcon'
import type { DemoRecords } from './records'
import { refuse } from './service'
import { webPage } from './templates/pages'
import { builtInPoster } from './templates/posters'

export interface StoredFile {
  type: string
  body: Uint8Array<ArrayBuffer> | string
}

declare module './records' {
  interface DemoRecords {
    /** What members and services have put into the object storage, by path. */
    files: Map<string, StoredFile>
    /** The tenant's design templates by type and id, such as "1/default"; null where nothing is laid out. */
    designs: Record<string, object | null>
  }
}

export const megabyte = 2 ** 20

/** Keeps what a member has sent, as long as there is room for it. */
export function storeFile({ files }: DemoRecords, path: string, file: StoredFile) {
  const taken = [...files.values(), file].reduce((sum, { body }) => sum + body.length, 0)
  if (taken > 200 * megabyte) refuse('存储空间已满')
  files.set(path, file)
  return path
}

type Shelf = (name: string, records: DemoRecords) => StoredFile | undefined

const made =
  (type: string, make: (name: string) => StoredFile['body'] | undefined): Shelf =>
  name => {
    const body = make(name)
    return body === undefined ? undefined : { type, body }
  }

const json = (content?: object): StoredFile | undefined =>
  content && { type: 'application/json', body: JSON.stringify(content) }

/** The static resources and the object storage by folder. Much is drawn when it is asked for. */
const shelves: Record<string, Shelf> = {
  '/media/photo/': made('image/svg+xml', drawPhoto),
  '/media/banner/': made('image/svg+xml', drawBanner),
  '/media/card/': made('image/svg+xml', drawCard),
  '/media/code/': made('image/svg+xml', drawCode),
  '/media/pass/': made('image/svg+xml', drawPass),
  '/media/map/': made('image/svg+xml', drawMapTile),
  '/media/scene/': made('image/svg+xml', drawScene),
  '/media/clip/': (name, records) => made(name.endsWith('.webp') ? 'image/webp' : 'video/mp4', readClip)(name, records),
  '/media/film/': made('video/mp4', readFilm),
  '/media/melody/': made('audio/wav', playMelody),
  '/media/tab/': made('image/svg+xml', drawTabIcon),
  '/media/page/': made('text/html; charset=utf-8', webPage),
  '/media/resource/': (name, { designs }) => {
    const template = designs[name.replace(/^\w+\//, '').replace(/\.json$/, '')]
    return template === undefined ? undefined : json({ templateContext: JSON.stringify(template) })
  },
  '/static-resource/images/': made('image/svg+xml', drawStaticImage),
  '/static-resource/poster/': name => json(builtInPoster(name)),
}

export function findFile(path: string, records: DemoRecords): StoredFile | undefined {
  const stored = records.files.get(path)
  if (stored) return stored

  const folder = Object.keys(shelves).find(one => path.startsWith(one))
  return folder === undefined ? undefined : shelves[folder]?.(path.slice(folder.length), records)
}

import { GridLayer, type Map as LeafletMap, map, tileLayer } from 'leaflet'
import 'leaflet/dist/leaflet.css'
import './map.css'
import { mapTiles } from './mapTiles'

const nearest = 18

class Grid extends GridLayer {
  protected createTile() {
    return Object.assign(document.createElement('div'), { className: 'map-grid' })
  }
}

/** A map that the member can move. Where its pictures are missing it shows a plain grid. */
export function drawMap(host: HTMLElement, latitude: number, longitude: number, scale: number): LeafletMap {
  const drawn = map(host, { attributionControl: false, zoomControl: false, minZoom: 3, maxZoom: nearest })
  new Grid({ updateWhenIdle: false }).addTo(drawn)
  if (mapTiles.value) tileLayer(mapTiles.value, { maxZoom: nearest }).addTo(drawn)
  // A zoom that still runs would end on a map that is gone.
  drawn.on('unload', () => Object.assign(drawn, { _animatingZoom: false }))
  return drawn.setView([latitude, longitude], Math.min(scale, nearest))
}

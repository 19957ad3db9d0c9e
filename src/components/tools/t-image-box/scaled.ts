/** The storage turns pictures upright and sends them no wider than a phone needs. */
const upright = '?x-oss-process=image/auto-orient,1/resize,m_lfit,w_750'

export function scaledAddress(address: string): string {
  // Scaling would stop a GIF from moving, and local pictures take no query.
  if (!/^https?:\/\//i.test(address) || /\.(gif|GIF)/.test(address)) return address
  return address.split('?')[0] + upright
}

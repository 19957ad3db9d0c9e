import type { cardOffer } from '@/types/card'

/** The card as its face, posters and shares read it. */
export const readOffer = <Offer extends cardOffer>(offer: Offer): Offer =>
  offer && {
    ...offer,
    activityType: 7,
    storeName: offer.name,
    storeIcon: offer.icon,
    validityType: offer.activityValidityType,
    validityDays: offer.activityValidityDays,
  }

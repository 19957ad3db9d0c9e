import type { theme as Theme } from '@/types/design'

export const theme: Theme = {
  primaryColor: '#e5493a',
  primaryColorReversal: '#ffffff',
  effectColor: '#e5493a',
  effectColorReversal: '#ffffff',
  minorColor: '#fdece8',
  minorColorReversal: '#e5493a',
  navigateColor: '#ffffff',
  navigateColorReversal: '#222222',
}

import type { theme as Theme } from '@/types/design'

export const theme: Theme = {
  primaryColor: '#d03223',
  primaryColorReversal: '#ffffff',
  effectColor: '#d03223',
  effectColorReversal: '#ffffff',
  minorColor: '#fdece8',
  minorColorReversal: '#c42a1b',
  navigateColor: '#ffffff',
  navigateColorReversal: '#222222',
}

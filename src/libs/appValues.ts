import { reactive } from 'vue'

/** Values that every page and control can read. They are there before any page's code. */
export const appValues = reactive({
  /** Base of the app's pictures and poster templates, ending in "/static-resource/". */
  $STATIC_RESOURCE_DOMAIN: '',
  /** Base of the tenant's design templates. Set when the platform's configuration arrives. */
  $DESIGN_RESOURCE_DOMAIN: '',
  $appEditionMode: 'base' as 'base' | 'senior',
})

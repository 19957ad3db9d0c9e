import { ref } from 'vue'

/** Style properties that every page's container carries: colours and bar sizes of the app's theme. */
export const pageStyle = ref('')

/** The window's title while the page on top has none of its own. */
export const appTitle = ref('')

import { ref } from 'vue'

/** Where the maps' pictures come from, such as "https://example.com/{z}/{x}/{y}.png". Without it maps show a grid. */
export const mapTiles = ref('')

import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { bundle } from './build/bundles.ts'
import { compressed } from './build/compressed.ts'
import { pages } from './build/pages.ts'
import { rpx } from './build/rpx.ts'
import packageJson from './package.json' with { type: 'json' }

export default defineConfig({
  plugins: [vue({ features: { optionsAPI: false } }), pages(), bundle(), compressed()],
  // Pictures that are asked for by a fixed address, such as those of the built-in tab bar.
  publicDir: 'src/static/public',
  resolve: { alias: { '@': resolve(import.meta.dirname, 'src') } },
  css: { postcss: { plugins: [rpx] } },
  // Packages that are loaded on first use would otherwise be prepared only then, and the page reloaded for them.
  optimizeDeps: { include: Object.keys(packageJson.dependencies) },
  // Builds beside a running dev server are none of its business.
  server: { watch: { ignored: ['**/.cache/**', '**/dist/**', '**/dist-server/**'] } },
  build: {
    target: ['es2022', 'safari15'],
    assetsInlineLimit: 2048,
    reportCompressedSize: false,
    rolldownOptions: { checks: { bundlerTimings: false } },
  },
})

import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { pages } from './build/pages.ts'
import { rpx } from './build/rpx.ts'

export default defineConfig({
  plugins: [vue(), pages()],
  resolve: { alias: { '@': resolve(import.meta.dirname, 'src') } },
  css: { postcss: { plugins: [rpx] } },
  build: { target: 'es2022', assetsInlineLimit: 2048, reportCompressedSize: false },
})

import { defineConfig, mergeConfig } from 'vitest/config'
import viteConfig from './vite.config.ts'

export default mergeConfig(
  viteConfig,
  defineConfig({
    test: {
      silent: 'passed-only',
      // Each browser test has a browser and a platform of its own beside its worker.
      maxWorkers: '50%',
      // A busy machine takes its time; a test that passes doesn't wait.
      testTimeout: 60_000,
      projects: [
        {
          extends: true,
          // Tests that draw begin with the line "// @vitest-environment happy-dom".
          test: { name: 'unit', include: ['{src,demo,build}/**/*.test.ts'] },
        },
        {
          extends: true,
          test: {
            name: 'browser',
            include: ['{tests/browser,scripts}/**/*.test.ts'],
            globalSetup: 'scripts/browserSetup.mjs',
            expect: { poll: { timeout: 10_000 } },
          },
        },
      ],
    },
  }),
)

// Before the first browser test: they run against the production build.
import { browserOptions, buildWhenChanged } from './steps.mjs'

export async function setup(project) {
  buildWhenChanged()
  project.provide('browser', await browserOptions())
}

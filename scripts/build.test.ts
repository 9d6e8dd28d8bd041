/*
 * Resolves each application's build configuration while both secrets stand in the environment, and
 * expects the `env` that results to hold the one secret of that folder and not the other.
 */
import { resolveConfig } from 'vite'
import { afterEach, expect, test, vi } from 'vitest'
import { buildConfig } from '../vite.config'

afterEach(() => vi.unstubAllEnvs())

test.each([
  ['apps/__UNI__7QX4KT2', 'wifi-secret'],
  ['apps/__UNI__3RW8PZ5', 'signing-secret'],
])('%s is built with its own settings alone', async (folder, own) => {
  vi.stubEnv('VITE_HOME_WIFI_PASSWORD', 'wifi-secret')
  vi.stubEnv('VITE_ESTATE_SIGNING_KEY', 'signing-secret')
  const { env } = await resolveConfig(buildConfig(folder), 'build')
  expect(JSON.stringify(env).match(/\w+-secret/g)).toEqual([own])
})

// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { host } from '@platform/host'
import { storage } from '@platform/storage'
import { globalData } from '../config/environment'
import { pictureUpdate, urlToLocalImage } from './local-image'

const cloud = 'https://cloud.test/icons'
let files: Map<string, string>

beforeEach(() => {
  localStorage.clear()
  files = new Map([['local/lamp.png', 'old']])
  // The map plays the phone's documents folder. A download stores its source address as the
  // content, so a test can see where a picture came from; an address with "missing" answers 404
  // and writes nothing.
  Object.assign(host.documents, {
    root: '/documents',
    exists: async (name: string) => files.has(name),
    remove: async (name: string) => void files.delete(name),
    async move(name: string, newName: string) {
      files.set(newName, files.get(name)!)
      files.delete(name)
    },
    async download(address: string, name: string) {
      if (address.includes('missing')) return 404
      files.set(name, address)
      return 200
    },
  })
})
// The flag lives in a shared module and would leak into the next test.
afterEach(() => void (globalData.lanEnv = false))

const icons = (...names: string[]) => ({ timestamp: 9, resulList: names.map(icon => ({ icon })) })

test('icons replace the kept ones, and only a complete list counts as fetched', async () => {
  // The empty address and the one ending in ".." name no file; they are skipped without making the
  // list incomplete.
  await pictureUpdate(icons(`${cloud}/lamp.png`, '', `${cloud}/..`))
  expect([...files]).toEqual([['local/lamp.png', `${cloud}/lamp.png`]])
  expect(storage.get('imagePathCache')).toEqual({ [`${cloud}/lamp.png`]: '/documents/local/lamp.png' })
  expect(storage.get('imagetimeCache')).toBe(9)
})

test('a failed download keeps the old picture and asks for the list again', async () => {
  // The failure of the lamp does not stop the lock after it, but no timestamp is stored.
  await pictureUpdate(icons(`${cloud}/missing/lamp.png`, `${cloud}/lock.png`))
  expect([...files]).toEqual([
    ['local/lamp.png', 'old'],
    ['local/lock.png', `${cloud}/lock.png`],
  ])
  expect(storage.get('imagetimeCache')).toBeUndefined()
})

test('in LAN mode a picture comes from the application, and from the phone as soon as it is there', async () => {
  // The module seeks each address once a run and beforeEach does not reset that, so another LAN
  // test needs an address of its own.
  const address = `${cloud}/fan.png`
  expect([urlToLocalImage(''), urlToLocalImage(address)]).toEqual(['', address])
  globalData.lanEnv = true
  expect(urlToLocalImage(address)).toBe('/static/app/common/fan.png')
  // The first call only starts the copying; the answer changes once the copy is recorded.
  await vi.waitFor(() => expect(urlToLocalImage(address)).toBe('/documents/local/fan.png'))
  expect(files.get('local/fan.png')).toBe('/static/app/common/fan.png')
})

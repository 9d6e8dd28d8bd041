import type { DocumentsFolder } from '@platform/host'

const root = '/phone/documents'
const address = (name: string) => `${root}/${name.split('/').map(encodeURIComponent).join('/')}`

async function put(name: string, query: string, body?: Blob) {
  const { ok } = await fetch(address(name) + query, { method: 'PUT', body })
  if (!ok) throw new Error('There is no such file')
}

/** The documents folder lies in the local process, so that its files have addresses that can be shown. */
export const documentsFolder: DocumentsFolder = {
  root,
  exists: async name => (await fetch(address(name), { method: 'HEAD' })).status === 200,
  remove: async name => void (await fetch(address(name), { method: 'DELETE' })),
  move: (name, newName) => put(newName, `?from=${encodeURIComponent(name)}`),
  async download(from, name) {
    const answer = await fetch(from)
    if (answer.status === 200) await put(name, '', await answer.blob())
    return answer.status
  },
  async read(name) {
    const answer = await fetch(address(name))
    if (!answer.ok) throw new Error('There is no such file')
    return new Uint8Array(await answer.arrayBuffer())
  },
}

/** A picture or video that the user has picked, and that a form will send. */
export interface MediaFile {
  /** Address that can be shown and read. */
  url: string
  type: 'image' | 'video'
  /** Picture of a video, where there is one. */
  poster?: string
  /** The server has it. */
  upload: boolean
  /** How the last try to send it stands. */
  sending?: 'now' | 'failed'
}

/**
 * Sends all that the server doesn't have yet, at the same time; each file shows how it stands. `send` resolves to
 * true for a success. Gives the positions of those that failed, from 1: the next call sends only these.
 */
export async function sendFiles<File extends MediaFile>(
  files: File[],
  send: (file: File) => Promise<boolean>,
): Promise<number[]> {
  await Promise.all(
    files.map(async file => {
      if (file.upload) return
      file.sending = 'now'
      file.upload = await send(file)
      file.sending = file.upload ? undefined : 'failed'
    }),
  )
  return files.flatMap((file, index) => (file.upload ? [] : index + 1))
}

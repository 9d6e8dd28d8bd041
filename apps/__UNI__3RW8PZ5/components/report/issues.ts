/*
 * Brings the problems of two services into one `Issue`, so that reports can show them alike.
 * Stored paths become full addresses on the way, and absent texts become empty ones.
 */
import type { MediaFile } from '@platform/media/media-file'
import type { SiteInspectionIssue } from '@estate/common/api/equipment/local-inspection'
import type { CheckIssue } from '@estate/common/api/patrol/check'
import { mediaUrl } from '@estate/config/environment'

export type Video = Pick<MediaFile, 'url' | 'poster'>

/** A problem as it was recorded, with full addresses. */
export interface Issue {
  text: string
  pictures: string[]
  videos: Video[]
}

/**
 * Missing and empty paths vanish instead of leaving gaps: "/a.jpg", "" and "/c" give two
 * addresses, in that order.
 */
const addresses = (...paths: (string | undefined)[]) => paths.flatMap(path => (path ? mediaUrl(path) : []))

export const siteIssue = (issue: SiteInspectionIssue): Issue => ({
  text: issue.issueDesc ?? '',
  pictures: addresses(issue.picture1, issue.picture2, issue.picture3),
  videos: addresses(issue.video).map(url => ({ url })),
})

export const checkIssue = ({ resultDesc, annexes = [] }: Partial<CheckIssue>): Issue => {
  // The type is compared as text, so 1 and "1" both count as pictures. A file without a path is
  // dropped.
  const filesOf = (type: string) =>
    annexes.filter(({ fileType, filePath }) => String(fileType) === type && filePath)
  return {
    text: resultDesc ?? '',
    pictures: filesOf('1').map(({ filePath }) => mediaUrl(filePath)),
    videos: filesOf('2').map(({ filePath, firstFrameVideo }) => ({
      url: mediaUrl(filePath),
      ...(firstFrameVideo && { poster: mediaUrl(firstFrameVideo) }),
    })),
  }
}

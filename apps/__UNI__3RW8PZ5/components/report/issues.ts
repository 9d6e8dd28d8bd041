import type { SiteInspectionIssue } from '../../common/api/equipment/local-inspection'
import type { CheckIssue } from '../../common/api/patrol/check'
import { mediaUrl } from '../../config/environment'

/** A problem as it was recorded, with full addresses. */
export interface Issue {
  text: string
  pictures: string[]
  videos: string[]
}

const addresses = (...paths: (string | undefined)[]) => paths.flatMap(path => (path ? mediaUrl(path) : []))

export const siteIssue = (issue: SiteInspectionIssue): Issue => ({
  text: issue.issueDesc ?? '',
  pictures: addresses(issue.picture1, issue.picture2, issue.picture3),
  videos: addresses(issue.video),
})

export const checkIssue = ({ resultDesc, annexes = [] }: Partial<CheckIssue>): Issue => {
  const filesOf = (type: string) =>
    addresses(...annexes.filter(({ fileType }) => String(fileType) === type).map(({ filePath }) => filePath))
  return { text: resultDesc ?? '', pictures: filesOf('1'), videos: filesOf('2') }
}

/*
 * Gathers the documents of an application as names with their paths, in the order of the table
 * below. A document without paths is dropped, so the list can be empty. Each key has to be a field
 * name that pathsOf can look up.
 */
import type { DecorationApplication } from '@estate/common/api/decoration/decoration'
import { pathsOf } from '@estate/components/decoration/documents'

/** Documents that the acceptance looks at, by their fields in the application. */
const materialNames = {
  businessLicense: '装修公司营业执照',
  communityRegCert: '社区备案回执',
  constructDrawings: '施工图纸',
  decorationContract: '装修合同',
  entrustAuthLetter: '装修公司委托授权书',
  ownerEntrustAuthLetter: '业主委托授权书',
  personalIdentity: '负责人身份证',
  personalPromiseLetter: '自装承诺书',
  promiseLetter: '装修公司承诺书',
  propertyCert: '房产证',
  propertyOwnerCert: '产权人证件',
  qualificatCert: '装修公司资质证书',
}

export const materialsOf = (application: DecorationApplication) =>
  Object.entries(materialNames)
    .map(([field, name]) => ({ name, paths: pathsOf(application, field) }))
    .filter(({ paths }) => paths.length)

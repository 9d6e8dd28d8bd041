/*
 * Decides which documents a renovation application must or may bring. One ordered table holds them
 * all, each with an optional condition on the type codes; filtering it keeps its order, which is
 * therefore the order of the result. The pictures of a document are read from the application
 * through the field named in the table.
 */
import type { DecorationApplication } from '@estate/common/api/decoration/decoration'

export interface Document {
  /** Field of the application that holds its pictures. */
  field: string
  name: string
  isRequired: boolean
  /** Most pictures. */
  limit: number
  /** Identity documents lie on their side. */
  isWide?: boolean
  /**
   * Left out, the document belongs to every application.
   */
  isNeeded?: (application: Types) => boolean
}

type Types = Partial<Pick<DecorationApplication, 'decorationType' | 'conductType'>>

/**
 * Codes are compared as text, so a number and its text count the same.
 */
const byCompany = ({ decorationType }: Types) => String(decorationType) === '1'
/**
 * The plain opposite of byCompany: a missing type counts here too, whereas byAgent needs an
 * explicit 2.
 */
const byOwner = (types: Types) => !byCompany(types)
const byAgent = ({ conductType }: Types) => String(conductType) === '2'

const required = (
  field: string,
  name: string,
  limit: number,
  isNeeded?: Document['isNeeded'],
  isWide = false,
): Document => ({ field, name, limit, isNeeded, isWide, isRequired: true })

const optional = (field: string, name: string, isNeeded?: Document['isNeeded']): Document => ({
  field,
  name,
  limit: 3,
  isNeeded,
  isRequired: false,
})

/**
 * Fills the place of the condition where a later argument has to follow; undefined passes the
 * filter.
 */
const always = undefined

const documents: Document[] = [
  required('propertyOwnerCert', '产权人证件', 2, always, true),
  required('propertyCert', '房产/不动产证证明', 1),
  required('decorationContract', '装修合同', 3),
  required('personalIdentity', '施工负责人身份证', 2, always, true),
  required('businessLicense', '装修公司营业执照', 1, byCompany),
  required('personalPromiseLetter', '自装承诺书', 3, byOwner),
  required('agentIdentity', '代理人身份证', 2, byAgent, true),
  required('ownerEntrustAuthLetter', '业主委托授权书', 3, byAgent),
  optional('workerPermitCert', '工人作业证'),
  optional('communityRegCert', '社区备案回执'),
  optional('qualificatCert', '装修公司资质证书', byCompany),
  optional('entrustAuthLetter', '装修公司委托授权书', byCompany),
  optional('constructDrawings', '施工图纸', byCompany),
  optional('promiseLetter', '装修公司承诺书', byCompany),
]

/** The documents that belong to an application, by who does the works and who applies. */
export const documentsOf = (types: Types) => documents.filter(({ isNeeded }) => !isNeeded || isNeeded(types))

/**
 * Splits a comma-separated text: "a,,b" gives a and b, and a missing or null field gives an empty
 * list. An array works too, since String joins it with commas.
 */
export const pathsOf = (application: object, field: string) =>
  String((application as Record<string, unknown>)[field] ?? '')
    .split(',')
    .filter(Boolean)

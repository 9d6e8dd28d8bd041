/*
 * Turns an evidence configuration into demands, and those demands into checks for a form. One set
 * of settings applies to qualified results and another to the rest; the question whether a point
 * in order needs evidence is answered from the qualified set alone. The checks close over the
 * demands, so they have to be built anew when the outcome at the point changes.
 */
import type { EvidenceConfig } from '@estate/common/api/patrol/check'
import { isFilled, type Check } from '../form/checks'

export interface Demands {
  description: boolean
  pictures: boolean
  video: boolean
}

/**
 * A setting counts only if it converts to 1, so 1 and '1' both demand evidence, while 0, null or a
 * missing setting does not.
 */
export function demandsOf(config: EvidenceConfig, isQualified: boolean): Demands {
  const [description, pictures, video] = isQualified
    ? [config.normalTakeDesc, config.normalTakePhoto, config.normalTakeVideo]
    : [config.expTakeDesc, config.expTakePhoto, config.expTakeVideo]
  return {
    description: Number(description) === 1,
    pictures: Number(pictures) === 1,
    video: Number(video) === 1,
  }
}

/** Whether a point in order needs evidence too. */
export const isEvidenceAsked = (config: EvidenceConfig) =>
  Object.values(demandsOf(config, true)).some(isDemanded => isDemanded)

/** What the user has recorded. */
export interface Evidence {
  description: string
  /** Stored addresses. */
  pictures: string[]
  video?: string
  /** Service of the work order that is to be raised. */
  serviceId?: string
}

export interface EvidenceEntries {
  description: string
  pictures: unknown[]
  video: unknown[]
  raisesOrder: boolean
  serviceId: string
}

/**
 * The service hangs on the entries, not on the demands: it is required only while raisesOrder is
 * set.
 */
export const evidenceChecks = (demands: Demands, serviceLabel: string): Check<EvidenceEntries>[] => [
  ['description', text => !demands.description || isFilled(text), '请完善问题描述后再提交'],
  ['pictures', files => !demands.pictures || isFilled(files), '请上传至少一张图片！'],
  ['video', files => !demands.video || isFilled(files), '请上传视频！'],
  ['serviceId', (id, { raisesOrder }) => !raisesOrder || isFilled(id), `请完善${serviceLabel}后再提交`],
]

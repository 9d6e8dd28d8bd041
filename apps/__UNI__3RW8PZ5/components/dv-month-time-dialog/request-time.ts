import { formatDate } from '@platform/dates'

/** The time that a form shows, "YYYY年MM月DD日 HH:mm", as the services take it; they want seconds too. */
export const requestTime = (shown: string, now = new Date()) =>
  shown && `${shown.replace(/[年月]/g, '-').replace('日', '')}:${formatDate(now, 'ss')}`

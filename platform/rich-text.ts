import purify from 'dompurify'

/**
 * The part of a server's HTML that can only be looked at: texts, tables, pictures and inline styles. No scripts,
 * frames or forms, and no links, which would leave the application.
 */
export const safeHtml = (html?: string | null) =>
  purify.sanitize(html ?? '', {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'audio', 'video', 'dialog'],
    FORBID_ATTR: ['href', 'id', 'name', 'class', 'background', 'popover'],
  })

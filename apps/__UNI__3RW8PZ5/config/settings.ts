import { setting } from '@platform/settings'

/**
 * All that a place of installation tells this application. A host may name its scheme ("http://…") and then its port;
 * a plain name gets those of the environment.
 */
export interface EstateSettings {
  /** Environment of a launch that names none. */
  ESTATE_ENVIRONMENT: string
  ESTATE_DEVELOP_HOST: string
  ESTATE_TEST_HOST: string
  ESTATE_PRODUCTION_HOST: string
  /** Data files; the production host where it is not given. With a scheme it also names the folder. */
  ESTATE_FILES_HOST: string
  /** 16 characters, shared with the server that checks signed requests. */
  ESTATE_SIGNING_KEY: string
  /** Stands before the time in the signed text. */
  ESTATE_SIGNING_PREFIX: string
  /** Id of the mini-program in which visitors see their pass code, and a web page for where it can't be opened. */
  ESTATE_VISITOR_PROGRAM: string
  ESTATE_VISITOR_PAGE: string
}

export const estateSetting = (name: keyof EstateSettings) => setting(name)

import { mainStore } from '../store/main'

export const sleep = (milliseconds: number) => new Promise<void>(resolve => setTimeout(resolve, milliseconds))

/** Height of the page's header in layout units, of which the screen is 750 wide. */
export const getStatusOffset = (extra = 0, with100 = false) =>
  mainStore().statusBarHeight + extra + (with100 ? 100 : 0)

export const refreshUserInfo = () => mainStore().getUserInfo()

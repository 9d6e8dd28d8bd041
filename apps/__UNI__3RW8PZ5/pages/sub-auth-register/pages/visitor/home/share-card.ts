import { globalData, picture } from '@estate/config/environment'
import { estateSetting } from '@estate/config/settings'
import { useMainStore } from '@estate/store/main'

/** The card that a visitor gets in a chat; it opens the visitors' own mini-program with the pass code. */
export function shareCard(invitation: { projectName: string; visitId: string; mobileNo: string }) {
  const { projectName, visitId, mobileNo } = invitation
  const shareData = JSON.stringify({ type: '2', projectId: useMainStore().projectId, visitId, mobileNo })
  return {
    title: `${projectName}欢迎您，请点击使用二维码通行。`,
    image: picture('common/icon_qr_code_share.png'),
    address: estateSetting('ESTATE_VISITOR_PAGE'),
    miniProgram: {
      id: estateSetting('ESTATE_VISITOR_PROGRAM'),
      path: `pages/vistor-main/vistor-main?shareData=${shareData}`,
      isPreview: globalData.g_env !== 'stable',
    },
  }
}

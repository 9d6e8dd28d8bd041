/** Whether what the estate knows of a person is taken over. */
export const importQuestion = {
  title: '确定导入数据',
  isTitleBold: true,
  content: '该小区已存有您的基本信息，不导入将清除所填手机号',
  isButtonBold: true,
  isMask: false,
}

export const noContact = {
  title: '手机号与证件信息至少填写一项！',
  isTitleBold: true,
  isShowCancel: false,
  isMask: false,
}

export const phonelessHint = {
  title: '重要信息提醒',
  isTitleBold: true,
  content:
    '若为老人和小孩登记，允许不填写手机号，仅填写证件号；但无手机号则该用户无法使用移动端及云对讲相关功能。',
  isShowCancel: false,
}

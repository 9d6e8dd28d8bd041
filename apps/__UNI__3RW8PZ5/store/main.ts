import { defineStore } from 'pinia'

/** The signed-in user, their project and credential. Lives for one run; the launch parameters fill it. */
export const useMainStore = defineStore('mainStore', {
  state: () => ({
    projectId: '',
    cityCode: '',
    /** The whole value of the Authorization header. */
    authorization: '',
    tenantId: '1',
    telephone: '',
    personId: '',
    userId: '',
    /** The user is a home owner, not staff. */
    isHome: false,
    version: '',
    projectName: '',
    cityName: '',
    androidTrtcSdkInfo: '',
    /** "2" = staff of a department. */
    grade: '99',
    staffId: '',
    staffName: '',
    isStation: false,
    /** "1" = tenants are registered with the police. */
    policeEnable: '0',
    deptId: '',
  }),
  getters: {
    /** Ordinary staff see only their own work. */
    isManager: ({ grade }) => !!grade && grade !== '1',
  },
  actions: {
    updateIsHome(value: boolean) {
      this.isHome = value
    },
    updateProjectName(value: string) {
      this.projectName = value
    },
    updateProjectId(value: string) {
      this.projectId = value
    },
    updateAuthorization(value: string) {
      this.authorization = value
    },
    updateUserId(value: string) {
      this.userId = value
    },
    updateVersion(value: string) {
      this.version = value
    },
    updateTenantId(value?: string | null) {
      this.tenantId = value ?? '1'
    },
    updateisStation(value: boolean) {
      this.isStation = value
    },
    updateStaffName(value: string) {
      this.staffName = value
    },
    updatePersonId(value: string) {
      this.personId = value
    },
    updateCityCode(value: string) {
      this.cityCode = value
    },
    updateCityName(value: string) {
      this.cityName = value
    },
    updateGrade(value: string) {
      this.grade = value
    },
    updateTelephone(value: string) {
      this.telephone = value
    },
    updateStaffId(value: string) {
      this.staffId = value
    },
    updatePoliceEnable(value: string) {
      this.policeEnable = value
    },
    updateDeptId(value: string) {
      this.deptId = value
    },
    updateAndroidTrtcSdkInfo(value: string) {
      this.androidTrtcSdkInfo = value
    },
  },
})

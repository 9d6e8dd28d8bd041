import type { Services } from './services'

export const decorationServices: Services = {
  'GET /pmd/projectHouseDecorationAudit/owner/decorationApplyView': ({ estate, user }) => ({
    houseList: estate.relations
      .filter(({ personId, householdType, auditStatus }) => {
        return personId === user.id && householdType === '1' && auditStatus === '2'
      })
      .map(({ houseId, buildingName, unitName, houseName }) => ({
        houseId,
        blockHouseName: `${buildingName}${unitName}${houseName}`,
      })),
  }),
}

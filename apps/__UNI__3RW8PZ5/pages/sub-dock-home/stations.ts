import { getTrtcDevices } from '@estate/common/api/intercom/intercom'
import { getProjectConfig } from '@estate/common/api/project/project'

/** The door stations of the project, which has some only with an intercom of its own. */
export async function loadDoorStations(): ReturnType<typeof getTrtcDevices> {
  const config = await getProjectConfig()
  return config.success ? getTrtcDevices() : { ...config, data: undefined }
}

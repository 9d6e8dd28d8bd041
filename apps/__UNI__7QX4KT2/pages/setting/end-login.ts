import { handOver } from '@home/config/storage-keys'
import { mainStore } from '@home/store/main'
import { emitterEvent } from '@home/utils/host-events'
import { MqttModule } from '@home/utils/mqtt/mqtt_module'
import { endSession } from '@home/api/request'

/** Ends the user's time on this phone: it hears and keeps nothing of them, and the host shows its login. */
export async function endLogin() {
  endSession()
  MqttModule.getInstance().disconnectMqtt()
  handOver.clear()
  await mainStore().setInitMainStore()
  emitterEvent('page_app_login')
}

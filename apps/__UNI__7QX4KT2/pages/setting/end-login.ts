import { handOver } from '../../config/storage-keys'
import { mainStore } from '../../store/main'
import { emitterEvent } from '../../utils/host-events'
import { MqttModule } from '../../utils/mqtt/mqtt_module'
import { endSession } from '../../utils/request'

/** Ends the user's time on this phone: it hears and keeps nothing of them, and the host shows its login. */
export async function endLogin() {
  endSession()
  MqttModule.getInstance().disconnectMqtt()
  handOver.clear()
  await mainStore().setInitMainStore()
  emitterEvent('page_app_login')
}

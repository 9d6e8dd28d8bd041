import type { FastifyInstance } from 'fastify'
import type { Phone } from '../handset'
import { decorationServices } from './decoration'
import { deviceServices } from './devices'
import { Faces, faceServices } from './faces'
import files, { type StoredFile } from './files'
import { houseServices } from './houses'
import { createLauncher } from './launch'
import { patrolServices } from './patrols'
import { paymentChannel, Payments, paymentServices } from './payment'
import { projectServices } from './projects'
import { relationServices, seedRelations } from './relations'
import { seedOrders } from './seed'
import { serve, useEnvelope } from './services'
import { serviceTypeServices } from './service-types'
import { staffServices } from './staff'
import { workOrderServices } from './work-orders'

/** One estate with everything that can change in it. */
export function createEstate() {
  const payments = new Payments()
  const faces = new Faces()
  return {
    ...createLauncher(),
    orders: seedOrders(payments),
    payments,
    relations: seedRelations(),
    faces,
    happenings: {
      'Pay the fee that is being collected': () => void payments.pay(),
      'Refuse the next face picture': () => {
        faces.nextRefusal = '未检测到人脸，请重新拍摄'
      },
    },
    /** Uploaded files by their path below "/files/". */
    uploads: new Map<string, StoredFile>(),
  }
}

export type Estate = ReturnType<typeof createEstate>

/** Every service of the estate; a new feature adds its table here. */
const services = {
  ...projectServices,
  ...houseServices,
  ...relationServices,
  ...faceServices,
  ...decorationServices,
  ...staffServices,
  ...serviceTypeServices,
  ...deviceServices,
  ...workOrderServices,
  ...paymentServices,
  ...patrolServices,
}

export default async function estateCloud(
  app: FastifyInstance,
  { estate, phone }: { estate: Estate; phone: Phone },
) {
  phone.onPayment = (_provider, order) => void estate.payments.pay(String(order.outTradeNo))
  useEnvelope(app)
  serve(app, estate, services)
  await app.register(files, { estate })
  await app.register(paymentChannel, { estate })
}

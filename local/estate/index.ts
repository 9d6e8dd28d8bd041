import type { FastifyInstance } from 'fastify'
import type { Phone } from '../handset'
import { accountServices } from './accounts'
import { billServices, seedBills } from './bills'
import { checkServices, seedChecks } from './checks'
import { complaintServices, seedComplaints } from './complaints'
import { decorationServices, seedDecorations } from './decorations'
import { deviceServices } from './devices'
import { Faces, faceServices } from './faces'
import files, { type StoredFile } from './files'
import { householdServices } from './household'
import { houseServices } from './houses'
import { intercomServices } from './intercom'
import { createLauncher } from './launch'
import { maintenanceServices, seedMaintenance } from './maintenance'
import { noticeServices, seedNotices } from './notices'
import { parkingServices, seedCars } from './parking'
import { patrolServices } from './patrols'
import { paymentChannel, Payments, paymentServices } from './payment'
import { projectServices } from './projects'
import { seedRelations } from './relations'
import { releaseServices } from './release'
import { seedOrders } from './seed'
import { serve, useEnvelope } from './services'
import { serviceTypeServices } from './service-types'
import { staffServices } from './staff'
import { seedVisits, visitServices } from './visits'
import { workOrderServices } from './work-orders'

/** One estate with everything that can change in it. */
export function createEstate() {
  const payments = new Payments()
  const orders = seedOrders(payments)
  const faces = new Faces()
  return {
    ...createLauncher(),
    orders,
    payments,
    maintenance: seedMaintenance(orders),
    checks: seedChecks(orders),
    relations: seedRelations(),
    visits: seedVisits(),
    cars: seedCars(),
    decorations: seedDecorations(),
    complaints: seedComplaints(),
    bills: seedBills(),
    notices: seedNotices(),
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
export const services = {
  ...projectServices,
  ...houseServices,
  ...householdServices,
  ...accountServices,
  ...faceServices,
  ...intercomServices,
  ...visitServices,
  ...parkingServices,
  ...decorationServices,
  ...releaseServices,
  ...complaintServices,
  ...billServices,
  ...noticeServices,
  ...maintenanceServices,
  ...checkServices,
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

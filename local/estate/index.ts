import type { FastifyInstance } from 'fastify'
import type { Phone } from '../handset'
import type { StoredFile } from '../send-file'
import { carPaymentServices, payCarBills, seedCarPayments } from './cars/payments'
import { parkingServices } from './cars/parking'
import { registrationReviewServices } from './cars/review'
import { carServices } from './cars/registrations'
import { passGate, seedCars, seedCarApplications, seedTrips } from './cars/cars'
import { inspectionServices, seedInspected, seedInspections } from './equipment/inspections'
import { maintenanceServices, seedMaintenance } from './equipment/maintenance'
import files from './files'
import { DoorCalls, type StationTrouble } from './door-calls'
import { createLauncher } from './launch'
import { billServices, seedBills } from './matters/bills'
import { complaintServices, seedComplaints } from './matters/complaints'
import { doneWorkServices } from './matters/done-work'
import { decorationServices, seedDecorations } from './matters/decorations'
import { dockServices } from './matters/dock'
import { noticeServices, seedNotices } from './matters/notices'
import { releaseServices, seedReleases } from './matters/release'
import { seedUrged, urgedServices } from './matters/urged'
import { seedVisits, visitServices } from './matters/visits'
import { paymentChannel, Payments, paymentServices } from './orders/payment'
import { registrationServices } from './orders/registration'
import { seedOrders } from './orders/seed'
import { serviceTypeServices } from './orders/service-types'
import { workOrderServices } from './orders/work-orders'
import { patrolServices } from './patrols/patrols'
import { reportServices, seedVisited } from './patrols/reports'
import { signInChannel, SignIns, signInServices, useCard } from './patrols/sign-in'
import { accountServices, seedWeChats } from './people/accounts'
import { Faces, faceServices } from './people/faces'
import { householdServices } from './people/household'
import { passServices, seedPasses } from './people/passes'
import { residentServices } from './people/residents'
import { seedRelations } from './people/relations'
import { staff } from './people/people'
import { staffServices } from './people/staff'
import { ledgerServices } from './equipment/ledger'
import { recordServices } from './equipment/records'
import { remoteServices, seedRemoteRuns } from './equipment/remote'
import { siteReportServices } from './equipment/site-reports'
import { houseServices } from './places/houses'
import { intercomServices, seedIntercomApplications, stationsOf } from './places/intercom'
import { homeProject, projectServices } from './places/projects'
import { checkRights } from './rights'
import { find, serve, useEnvelope } from './services'
import { inspectionDemands } from './tables/inspections'
import { evidenceRows } from './tables/points'
import { takeEmptyJson } from './wire'

/** One estate with everything that can change in it. */
export function createEstate() {
  const payments = new Payments()
  const orders = seedOrders(payments)
  const inspections = seedInspections()
  const launcher = createLauncher()
  const doorCalls = new DoorCalls()
  const doorTrouble = (line: string, trouble?: StationTrouble) => () => {
    doorCalls.trouble = trouble
    return line
  }
  const unitDoor = stationsOf(homeProject)[2]!
  const cars = seedCars()
  const relations = seedRelations()
  const estate = {
    ...launcher,
    orders,
    payments,
    maintenance: seedMaintenance(orders),
    checks: seedVisited(orders),
    /** Site inspections, and what has happened at their points. */
    inspections,
    inspected: seedInspected(inspections),
    remoteRuns: seedRemoteRuns(),
    relations,
    intercomApplications: seedIntercomApplications(relations),
    visits: seedVisits(),
    cars,
    carApplications: seedCarApplications(cars),
    carPayments: seedCarPayments(cars),
    trips: seedTrips(),
    carNumber: 0,
    decorations: seedDecorations(),
    releases: seedReleases(),
    complaints: seedComplaints(),
    bills: seedBills(),
    urged: seedUrged(),
    notices: seedNotices(),
    faces: new Faces(),
    /** What the doors let residents pass, by person. */
    passes: seedPasses(),
    /** Members of staff who know how to register the old and the young. */
    knowRegistration: new Set<string>(),
    signIns: new SignIns(),
    doorCalls,
    /** Persons for whom somebody else has opened the video intercom, and who don't know it yet. */
    intercomNews: new Set<string>(),
    /** What patrols and inspections have to record. */
    evidence: structuredClone({ ...evidenceRows, siteInspection: inspectionDemands }),
    happenings: {
      'Ring the door station'() {
        void doorCalls.ring(unitDoor)
        return 'A visitor rings'
      },
      'The visitor gives up'() {
        void doorCalls.end(unitDoor)
        return 'The visitor has gone'
      },
      'Door stations are busy': doorTrouble('Door stations show no picture', 'busy'),
      'Door stations lose the talk': doorTrouble('Door stations show a picture, but no talk begins', 'lost'),
      'Doors refuse to open': doorTrouble('Doors stay closed', 'locked'),
      'Door stations work again': doorTrouble('Door stations show, talk and open'),
      'Pay the open bills for cars': (): string =>
        `Paid for: ${payCarBills(estate).join(', ') || 'none, as no bill is open'}`,
      "Drive the user's cars to the gate": (user: string): string =>
        `Through the gate: ${passGate(estate, launcher.people.get(user)?.id).join(', ') || 'none'}`,
      'Pay the fee that is being collected'() {
        const payment = payments.pay()
        return payment ? `Order ${payment.order.no} is paid` : 'No fee is being collected'
      },
      'Sign in at the device'(user: string): string {
        const { userId } = launcher.launch(user).extraData
        const isAtDevice = useCard(estate, find(staff, 'userId', userId))
        return isAtDevice ? 'The user has signed in' : 'The user has looked up no device to stand at'
      },
      'Sign-in devices fail, or work again'(): string {
        estate.signIns.toggleDevices()
        return `Sign-in devices ${estate.signIns.areDevicesOnline ? 'work' : 'fail'}`
      },
    },
    weChats: seedWeChats(),
    /** Account → path of its picture. */
    avatars: new Map<string, string>(),
    /** Sends an SMS; the phone sets it. */
    sendMessage: (_to: string, _text: string): void => {},
    /** Uploaded files by their path below "/files/". */
    uploads: new Map<string, StoredFile>(),
  }
  return estate
}

export type Estate = ReturnType<typeof createEstate>

/** Every service of the estate; a new feature adds its table here. */
export const services = {
  ...projectServices,
  ...houseServices,
  ...householdServices,
  ...residentServices,
  ...passServices,
  ...accountServices,
  ...faceServices,
  ...intercomServices,
  ...visitServices,
  ...parkingServices,
  ...carServices,
  ...registrationReviewServices,
  ...carPaymentServices,
  ...decorationServices,
  ...releaseServices,
  ...complaintServices,
  ...billServices,
  ...urgedServices,
  ...doneWorkServices,
  ...noticeServices,
  ...dockServices,
  ...maintenanceServices,
  ...inspectionServices,
  ...reportServices,
  ...staffServices,
  ...serviceTypeServices,
  ...ledgerServices,
  ...remoteServices,
  ...recordServices,
  ...siteReportServices,
  ...workOrderServices,
  ...registrationServices,
  ...paymentServices,
  ...patrolServices,
  ...signInServices,
}

export default async function estateCloud(
  app: FastifyInstance,
  { estate, phone }: { estate: Estate; phone: Phone },
) {
  phone.onPayment = (_provider, order) => !!estate.payments.pay(String(order.outTradeNo))
  estate.doorCalls.connect(phone)
  estate.sendMessage = (to, text) => phone.note('sms', { to, text })
  takeEmptyJson(app)
  useEnvelope(app)
  serve(app, estate, services, checkRights)
  await app.register(files, { estate })
  await app.register(paymentChannel, { estate })
  await app.register(signInChannel, { estate })
}

import type { Trace } from '@/shell/changes/confirmed'
import { additionsTo } from '@/shell/changes/traces'
import { isSame, trimmed } from '@/shell/forms/values'
import { readAs } from '@/shell/guards/shape'
import { areHotelLinks, type HotelLink } from '@/shell/records/classicContent'
import { App } from '../../shell/app'
import { inUserData, onceInUserData, sendForm } from '../../shell/requests/changes'
import { reloadUserData } from '../../shell/start/appData'

export const MOST_HOTELS = 9

type Fields = Omit<HotelLink, 'id'>

const additions = additionsTo(reloadUserData, () => App.userData.hotelLinks)

const plain = ({ name, link, code }: Fields): Fields => trimmed({ name, link, code })
const isAmong = (hotels: HotelLink[], fields: Fields) =>
  hotels.some((hotel) => isSame(plain(hotel), plain(fields)))

async function send(
  action: string,
  { name, link, code }: Fields,
  ifLost: Trace,
  link_id: HotelLink['id'] = '',
) {
  const fields: Record<`hotel_${keyof Fields}`, string> = {
    hotel_link: link,
    hotel_name: name,
    hotel_code: code,
  }
  const hotels = await sendForm(
    '/SendInfo/hotel_links',
    { expectResponse: true, ...fields, link_id, action },
    { ifLost, read: (reply) => readAs(reply, areHotelLinks, 'the links to hotels') },
  )
  if (hotels) App.userData.hotelLinks = hotels
}

export const addHotel = (fields: Fields) =>
  send(
    'add',
    fields,
    additions(JSON.stringify(plain(fields)), (added) => isAmong(added, fields)),
  )

export const changeHotel = (id: HotelLink['id'], fields: Fields) =>
  send(
    'edit',
    fields,
    inUserData(({ hotelLinks }) =>
      isAmong(
        hotelLinks.filter((one) => String(one.id) === String(id)),
        fields,
      ),
    ),
    id,
  )

export const deleteHotel = (id: HotelLink['id'], fields: Fields) =>
  send(
    'delete',
    fields,
    onceInUserData(({ hotelLinks }) => !hotelLinks.some((one) => String(one.id) === String(id))),
    id,
  )

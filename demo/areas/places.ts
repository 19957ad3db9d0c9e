import { type Area, anyone, refuse, service } from '../service'

interface Place {
  lat: number
  lng: number
  province: string
  city: string
  district: string
  adcode: string
  town: { id: string; title: string }
  street_number: string
}

const place = (
  lat: number,
  lng: number,
  [province, city, district]: [string, string, string],
  adcode: string,
  town: [id: string, title: string],
  street_number: string,
): Place => ({ lat, lng, province, city, district, adcode, town: { id: town[0], title: town[1] }, street_number })

/** Where the demo knows its way: a position belongs to the nearest of these. */
const places = [
  place(39.9088, 116.3974, ['北京市', '北京市', '东城区'], '110101', ['110101001', '东华门街道'], '西长安街1号'),
  place(31.2304, 121.4737, ['上海市', '上海市', '黄浦区'], '310101', ['310101002', '南京东路街道'], '人民大道200号'),
  place(23.1291, 113.2644, ['广东省', '广州市', '越秀区'], '440104', ['440104003', '北京街道'], '府前路1号'),
  place(22.5431, 114.0579, ['广东省', '深圳市', '福田区'], '440304', ['440304008', '莲花街道'], '福中三路2012号'),
  place(30.2741, 120.1551, ['浙江省', '杭州市', '拱墅区'], '330105', ['330105013', '武林街道'], '环城北路318号'),
  place(32.0603, 118.7969, ['江苏省', '南京市', '玄武区'], '320102', ['320102002', '梅园新村街道'], '北京东路41号'),
  place(30.5728, 104.0668, ['四川省', '成都市', '武侯区'], '510107', ['510107064', '桂溪街道'], '天府大道北段966号'),
  place(30.5928, 114.3055, ['湖北省', '武汉市', '江岸区'], '420102', ['420102003', '一元街道'], '沿江大道188号'),
  place(34.3416, 108.9398, ['陕西省', '西安市', '未央区'], '610112', ['610112001', '张家堡街道'], '凤城八路109号'),
  place(29.563, 106.5516, ['重庆市', '重庆市', '渝中区'], '500103', ['500103005', '上清寺街道'], '人民路232号'),
  place(24.4798, 118.0894, ['福建省', '厦门市', '思明区'], '350203', ['350203006', '鹭江街道'], '湖滨北路61号'),
  place(45.8038, 126.535, ['黑龙江省', '哈尔滨市', '松北区'], '230109', ['230109003', '松浦街道'], '世纪大道1号'),
]

const distance = (place: Place, lat: number, lng: number) =>
  Math.hypot(place.lat - lat, (place.lng - lng) * Math.cos((lat * Math.PI) / 180))

export const area: Area = {
  services: [
    service(
      'mall-portal-api/api/lbs/location',
      anyone,
      (_call, data: { lat: number | string; lng: number | string }) => {
        const [lat, lng] = [Number(data.lat), Number(data.lng)]
        const [nearest] = places.toSorted((one, other) => distance(one, lat, lng) - distance(other, lat, lng))
        if (!nearest || !data.lat || !data.lng || Number.isNaN(lat + lng)) refuse('无法识别该位置')

        const { province, city, district, adcode, town, street_number } = nearest
        return JSON.stringify({
          status: 0,
          result: {
            address_component: { province, city, district, street_number },
            ad_info: { province, city, district, adcode },
            address_reference: { town },
          },
        })
      },
    ),
  ],
}

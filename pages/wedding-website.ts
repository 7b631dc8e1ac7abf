import './styles/theme.scss'
import { startGuestSite } from '@/app/site/page/startGuestSite'

startGuestSite()

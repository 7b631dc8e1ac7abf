import './styles/theme.scss'
import { classicPageReady } from '@/shell/pageReady'
import { startPaymentSetup } from '@/signup/classic/start'

void classicPageReady().then(startPaymentSetup)

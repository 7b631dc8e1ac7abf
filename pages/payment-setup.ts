import './styles/theme.scss'
import { startWebAnalytics } from '@/shell/native/trackGA'
import { classicPageReady } from '@/shell/pageReady'
import { unlessSignedOut } from '@/shell/session/signOut'
import { startPaymentSetup } from '@/signup/classic/start'

void classicPageReady(startWebAnalytics).then(() => unlessSignedOut(startPaymentSetup))

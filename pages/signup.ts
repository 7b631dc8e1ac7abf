import './styles/theme.scss'
import { startWebAnalytics } from '@/shell/native/trackGA'
import { classicPageReady } from '@/shell/pageReady'
import { startSignup } from '@/signup/classic/start'

void classicPageReady(startWebAnalytics).then(startSignup)
